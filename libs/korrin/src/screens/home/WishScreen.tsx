/*
 * Takes a wish as free text, sends it as a feedback case and then replaces the form with a
 * thank-you page. The `success` state switches both the body and the header button. The submit
 * button and the keyboard's return key lead to the same function, which checks the text before it
 * starts the task. A spinner covers the time in which the task is pending.
 */
import { ConfigHeader } from '@korrin/components/ConfigHeader';
import { FullScreenContainerView } from '@korrin/components/containers';
import { CancelButton } from '@korrin/components/headerButtons';
import { InputRow } from '@korrin/components/InputRow';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { useTask } from '@korrin/components/useTask';
import { SPACING } from '@korrin/domain/constants';
import { showAlert } from '@korrin/domain/dialogs';
import { isStringEmpty } from '@korrin/domain/formatters';
import { communityUrl } from '@korrin/domain/links';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

const t = makeTranslator({ scope: 'LUMO_WISH' });

/**
 * Returns the text of the problem, or undefined when the wish may be sent. The return key doesn't
 * pass through the button's `disabled` state, so the button alone can't keep an empty wish back.
 */
const validateInput = (text: string): string | undefined =>
  isStringEmpty(text) ? t('WISH_EMPTY') : undefined;

/** Sends the user's suggestion for the product to its maker. */
const WishScreen = () => {
  const navigation = useScreenNavigation();
  const { createFeedbackCase } = useActions();
  const [wish, setWish] = useState('');
  const [success, setSuccess] = useState(false);
  const close = () => navigation.goBack();

  // `success` has to be a dependency: without it the header would keep its first function and
  // still offer to cancel after the wish was sent. The page shown then has its own button for
  // closing.
  useLayoutEffect(() => {
    navigation.setOptions({
      title: '',
      headerBackVisible: false,
      headerLeft: () => (success ? null : <CancelButton onPress={() => navigation.goBack()} />),
    });
  }, [navigation, success]);

  // The form gives way once the case has been created. If the call rejects, `success` stays false
  // and `wish` keeps its text, so the user can send it again without typing it anew.
  const sending = useTask(async () => {
    await createFeedbackCase({ wish });
    setSuccess(true);
  });
  const createWishCase = () => {
    // A problem ends in an alert and nothing is sent. Otherwise the task runs without being
    // awaited, and the spinner follows `sending.isPending`.
    const problem = validateInput(wish);
    if (problem) showAlert(I18n.t('ERROR'), problem);
    else void sending.run();
  };

  return (
    <View style={styles.fill}>
      <FullScreenContainerView withScroll>
        {success ? (
          <>
            <ConfigHeader title={t('SUCCESS_ALERT.TITLE')} description={t('SUCCESS_ALERT.MESSAGE')} />
            <View style={styles.buttons}>
              <RoundedButton buttonType={ButtonType.primary} onPress={close}>
                {t('CLOSE_BUTTON')}
              </RoundedButton>
              <RoundedButton buttonType={ButtonType.secondary} onPress={communityUrl}>
                {t('COMMUNITY_BUTTON')}
              </RoundedButton>
            </View>
          </>
        ) : (
          <>
            <ConfigHeader title={t('TITLE')} description={t('MESSAGE')} />
            <InputRow
              multiline
              autoCorrect
              autoCapitalize="sentences"
              returnKeyType="done"
              enablesReturnKeyAutomatically
              submitBehavior="submit"
              placeholder={t('INPUT_PROMPT')}
              value={wish}
              onChangeText={setWish}
              onSubmitEditing={createWishCase}
            >
              {t('INPUT_QUESTION')}
            </InputRow>
            <View style={styles.buttons}>
              <RoundedButton buttonType={ButtonType.primary} disabled={wish === ''} onPress={createWishCase}>
                {t('SUBMIT_BUTTON')}
              </RoundedButton>
            </View>
          </>
        )}
      </FullScreenContainerView>
      <LoadingSpinner visible={sending.isPending} />
    </View>
  );
};

const styles = StyleSheet.create({
  fill: { flex: 1 },
  buttons: { paddingHorizontal: SPACING.default, marginTop: SPACING.large },
});

export default WishScreen;
