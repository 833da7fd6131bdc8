/*
 * Collects a name, an email address and a read-only choice, and sends them as an invitation to the
 * current organisation. The editor holds the draft and passes it to `save`. A failure comes back
 * through `tellFailure` and appears above the form, which stays open for another attempt. A
 * success leads back to the list of administrators, with the message to show there in its route
 * params.
 */
import { useEditorHeader } from '@korrin/components/newer/editorHeader';
import { useEditor } from '@korrin/components/useEditor';
import { Form } from '@korrin/design/form';
import { List } from '@korrin/design/List';
import { Notification } from '@korrin/design/Notification';
import { Screen } from '@korrin/design/Screen';
import { Text } from '@korrin/design/Text';
import { errorMessageParser } from '@korrin/domain/failures';
import { makeTranslator } from '@korrin/i18n/scoped';
import { StackActions, useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { useInvite } from '../../home/useInvite';

const t = makeTranslator({ scope: 'ADMIN.ADD' });

/** Invites a new administrator, who may see or also change the current organisation. */
export const AddAdministratorScreen = () => {
  const navigation = useNavigation();
  // The list of administrators opens right after the invitation. It contains the new one only when it's next loaded.
  const invite = useInvite({ refreshesLater: true });
  const [error, setError] = useState<string>();
  // The new administrator gets full access unless the box is ticked, since `isReadOnly` starts as
  // false.
  const editor = useEditor({
    stored: { name: '', email: '', isReadOnly: false },
    savesUnchanged: true,
    save: ({ name, email, isReadOnly }) => {
      // Removes the message of an earlier attempt, which would otherwise stay above the form
      // during the new one.
      setError(undefined);
      // The result is returned so that a rejected invitation can reach `tellFailure`.
      return invite({ name, email, orgAccess: isReadOnly ? 'read-only' : 'full' });
    },
    tellFailure: (reason) => setError(errorMessageParser(reason)),
  });
  const { draft, edit, isSaving } = editor;
  useEditorHeader(editor, {
    discardsChanges: true,
    staysOpen: true,
    onSaved: () => {
      // `popTo` goes back to the list that is already in the stack instead of opening a second
      // one, and `merge` keeps that screen's other params.
      const passedSuccessMessage = t('INVITED', { name: draft?.name });
      navigation.dispatch(StackActions.popTo('Administrators', { passedSuccessMessage }, { merge: true }));
    },
  });
  return (
    <Screen addDefaultPadding>
      {error && (
        <Notification.Inline status="negative" message={error} onDismiss={() => setError(undefined)} />
      )}
      <Form {...editor.form}>
        <Form.Input
          name="name"
          label={t('NAME')}
          placeholder={t('NAME_PLACEHOLDER')}
          autoCapitalize="words"
          disabled={isSaving}
        />
        <Form.Input
          name="email"
          label={t('EMAIL')}
          placeholder={t('EMAIL_PLACEHOLDER')}
          inputMode="email"
          autoCapitalize="none"
          autoCorrect={false}
          disabled={isSaving}
        />
        <List>
          <List.Item
            title={t('READ_ONLY.TITLE')}
            description={t('READ_ONLY.DESCRIPTION')}
            hidePressable
            isSpokenFor
            onPress={() => edit({ isReadOnly: !draft?.isReadOnly })}
            leftAccessory={<Form.Checkbox name="isReadOnly" />}
          />
        </List>
      </Form>
      <Text size="p1">{t('DISCLAIMER')}</Text>
    </Screen>
  );
};

export default AddAdministratorScreen;
