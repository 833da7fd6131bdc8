/*
 * Collects a name, an email address and a read-only switch, and sends them as an invitation.
 * `send` checks the fields and runs the request as a task, whose success opens a confirmation and
 * turns off the question about unsaved input. The Cancel button and that question share
 * `askToSend`, which can send first and then keeps the user's destination in a ref. Closing the
 * confirmation continues to that destination, or goes back if there is none.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { CancelButton } from '@korrin/components/headerButtons';
import { InfoModal } from '@korrin/components/InfoModal';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { SwitchRow } from '@korrin/components/switchRows';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { UnderlinedTextInput } from '@korrin/components/UnderlinedTextInput';
import { useExitQuestion } from '@korrin/components/useExitQuestion';
import { useTask } from '@korrin/components/useTask';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { MODAL_DISMISS_DURATION, SPACING } from '@korrin/domain/constants';
import { askToSave, showAlert } from '@korrin/domain/dialogs';
import { OrgAccess } from '@korrin/domain/enums';
import { stringIsEmail } from '@korrin/domain/strings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { onFailInvite } from './adminAccess';
import { useInvite } from './useInvite';

const t = makeTranslator({ scope: 'ADMIN' });

/** Returns an error text if the invitation can't be sent. */
const faultIn = (name: string, email: string): string | undefined => {
  // The name is checked first, so a form with both fields empty gets the text about incomplete
  // information. The email check runs only once there is a name.
  if (!name) return I18n.t('CREATE_ACCOUNT.ERRORS.ENTER_ALL_INFO');
  return stringIsEmail(email) ? undefined : I18n.t('CREATE_ACCOUNT.ERRORS.INVALID_EMAIL');
};

const InvitationSent = ({ visible, onExit }: { visible: boolean; onExit: () => void }) => {
  const { primary } = useThemeColors().navigation;
  return (
    <InfoModal visible={visible} onExit={onExit}>
      <View style={styles.sent}>
        <TavrinIcon name="mail" size="l" color={primary} />
        <KvoText textStyle="heading" screenStyles={styles.sentText}>
          {t('CONFIRM.TITLE')}
        </KvoText>
        <KvoText screenStyles={styles.sentText}>{t('CONFIRM.SUBTITLE')}</KvoText>
        <RoundedButton onPress={onExit}>{t('BUTTON.CONFIRM')}</RoundedButton>
      </View>
    </InfoModal>
  );
};

/** Invites another administrator to the company. */
const InviteAdministratorScreen = () => {
  const navigation = useScreenNavigation();
  const invite = useInvite();
  const [name, setName] = useState('');
  const [email, setEmail] = useState('');
  const [isReadOnly, setIsReadOnly] = useState(false);
  // Only controls the confirmation: `finish` sets it back to false.
  const [isSent, setIsSent] = useState(false);
  // Stays true after a successful send, unlike `isSent`. If it were reset with the confirmation,
  // the filled-in fields would bring up the exit question again when `finish` leaves the screen.
  const [isInvited, setIsInvited] = useState(false);

  const invitation = useTask(
    async () => {
      // If this rejects, neither flag below is set, so the form keeps its input and still counts
      // as unsaved.
      await invite({ email, name, orgAccess: isReadOnly ? OrgAccess.read : OrgAccess.full });
      setIsInvited(true);
      setIsSent(true);
    },
    (error) => onFailInvite({ error }),
  );
  const send = async (): Promise<boolean> => {
    const fault = faultIn(name, email);
    if (fault) showAlert(I18n.t('ERROR'), fault);
    // With a fault this resolves to false and the task doesn't start. `askToSend` relies on the
    // result to tell whether it may continue.
    return !fault && invitation.run();
  };

  /** If the user was leaving the screen when the invitation was sent, this continues to where the user was going. */
  const onward = useRef<() => void>(undefined);
  // A negative answer leaves at once. A positive one sends and, on success, only stores `go`,
  // because the confirmation has to be seen first and `finish` makes the move later. After any
  // other answer, or a failed send, the user stays here.
  const askToSend = async (go: () => void) => {
    const answer = await askToSave();
    if (answer === 'negative') go();
    if (answer === 'positive' && (await send())) onward.current = go;
  };
  // The switch alone counts as input: with both texts empty and `isReadOnly` true, the form is
  // touched.
  const isTouched = name !== '' || email !== '' || isReadOnly;
  const leave = useExitQuestion(isTouched && !isInvited && !invitation.isPending, askToSend);
  // The header button is set once per `navigation`, so a plain function would keep the empty
  // fields of the first render. The effect event reads the current name, email and switch at the
  // time of the press.
  const cancel = useEffectEvent(() => askToSend(() => leave(navigation.goBack)));
  useLayoutEffect(() => {
    navigation.setOptions({ headerLeft: () => <CancelButton onPress={() => void cancel()} /> });
  }, [navigation]);

  const finish = () => {
    setIsSent(false);
    // Moves on only after the modal's dismissal time has passed. The user may have left in the
    // meantime, so going back needs the focus check, or it would close some other screen.
    setTimeout(() => {
      if (onward.current) onward.current();
      else if (navigation.isFocused()) navigation.goBack();
    }, MODAL_DISMISS_DURATION);
  };

  return (
    <View style={styles.fill}>
      <FullScreenContainerView withScroll contentContainerStyle={styles.content}>
        <UnderlinedTextInput
          showClearButton
          title={t('NAME.TITLE')}
          autoCorrect={false}
          value={name}
          onChangeText={setName}
          testID="INVITE_ADMIN.NAME"
        />
        <UnderlinedTextInput
          showClearButton
          title={t('EMAIL.TITLE')}
          autoCapitalize="none"
          autoCorrect={false}
          keyboardType="email-address"
          value={email}
          onChangeText={setEmail}
          testID="INVITE_ADMIN.EMAIL"
        />
        <SwitchRow
          value={isReadOnly}
          onValueChange={setIsReadOnly}
          subtitle={t('READ_ONLY.SUBTITLE')}
          screenStyles={styles.row}
          testID="INVITE_ADMIN.READ_ONLY"
        >
          {t('READ_ONLY.TITLE')}
        </SwitchRow>
        <KvoText textStyle="secondary" screenStyles={styles.help}>
          {t('HELP.ORG_ADMIN')}
        </KvoText>
        <RoundedButton onPress={send} testID="INVITE_ADMIN.SEND">
          {t('BUTTON.SEND_INVITE')}
        </RoundedButton>
      </FullScreenContainerView>
      <LoadingSpinner visible={invitation.isPending} />
      <InvitationSent visible={isSent} onExit={finish} />
    </View>
  );
};

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { padding: SPACING.default },
  row: { marginHorizontal: 0 },
  help: { textAlign: 'center', marginVertical: SPACING.default },
  sent: { alignItems: 'center' },
  sentText: { textAlign: 'center', marginVertical: SPACING.small },
});

export default InviteAdministratorScreen;
