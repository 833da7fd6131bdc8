/*
 * Collects a subject, a message, an email address and related devices, and sends them as a support
 * case. The form can start from an interrupted case, from route parameters or empty. Submitting
 * checks the two required texts, notes the attempt, sends the case and then branches on success, a
 * limit, a failure or the end of the session. After a success the user may also agree to send
 * support data, which starts after a delay and outlives the screen.
 */
import { workFor } from '@korrin/api/belonging';
import { ConfigHeader } from '@korrin/components/ConfigHeader';
import { FullScreenContainerView } from '@korrin/components/containers';
import { DeviceListRowComponent } from '@korrin/components/deviceRows/DeviceListRow';
import { CancelButton } from '@korrin/components/headerButtons';
import { InputRow } from '@korrin/components/InputRow';
import type { KvoTextInputHandle } from '@korrin/components/KvoTextInput';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { useTask } from '@korrin/components/useTask';
import { KEYBOARD_TYPE, RETURN_KEY, SPACING } from '@korrin/domain/constants';
import { ALERT_BUTTONS, ask, showActionSheet, showNetworkErrorWithRetry } from '@korrin/domain/dialogs';
import { failureText, isSessionEnd } from '@korrin/domain/failures';
import { isStringEmpty } from '@korrin/domain/formatters';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { getBuildNumber, getVersion } from '@korrin/platform/deviceInfo';
import { settings } from '@korrin/platform/settings';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { getNFOs, NfoFeatureKeys } from '@korrin/store/selectors/features';
import { currentUserState } from '@korrin/store/selectors/root';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { StackActions } from '@react-navigation/native';
import { useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { noteSending, useInterruptedCase } from './interruptedCase';
import { useRelatedDevices } from './relatedDevices';
import { useNewSupportCaseMutation, useSupportCase, useSupportNetworkEid } from './supportCases';
import { type SentCase, sendSupportDataToCase } from './supportDataDelivery';
import { type DeviceRow, DevicesSection } from './supportSections';

const t = makeTranslator({ scope: 'SUPPORT' });

/** About how long the support service needs to list a new case. */
const LISTING_TIME = 60_000;

export interface ContactSupportParams {
  subject?: string;
  /** The serial of a device that is added to the case from the start. */
  supportDeviceSerial?: string;
}

/**
 * Shared by the form's device section and the device table, so a device looks the same in both. It
 * stands outside the screen because it needs nothing from its state.
 */
const renderDeviceRow = ({ device, label, status, selected, onPress, onClose }: DeviceRow) => (
  <DeviceListRowComponent
    device={device}
    model={device.model}
    status={status}
    selected={selected}
    onPress={onPress}
    onClose={onClose}
    screenStyles={styles.device}
  >
    {label}
  </DeviceListRowComponent>
);

/** Opens a support case. */
export default function ContactSupportScreen({
  subject: initialSubject = '',
  supportDeviceSerial,
}: ContactSupportParams) {
  const navigation = useScreenNavigation();
  const { setNestedModalData } = useActions();
  const user = useAppSelector(currentUserState);
  const features = useAppSelector(getNFOs);
  const networkEid = useSupportNetworkEid();
  const organizationId = useCurrentOrganizationId();
  // Has to come before the state below, since `useState` takes its initial value from the first
  // render alone.
  const interrupted = useInterruptedCase({ subject: initialSubject, serial: supportDeviceSerial }, true);
  // An interrupted case wins over the route parameter, even if its list of serials is empty,
  // because `??` passes over null and undefined but not over `[]`. Without either, the form starts
  // with no devices.
  const { reading, candidates, related, choose, remove, onSerial } = useRelatedDevices(
    interrupted?.serials ?? (supportDeviceSerial ? [supportDeviceSerial] : []),
  );

  const [subject, setSubject] = useState(interrupted?.subject ?? initialSubject);
  const [description, setDescription] = useState(interrupted?.description ?? '');
  // The address comes from the interrupted case, then from the signed-in user, and is otherwise
  // blank. An address the user had cleared before the interruption stays cleared.
  const [email, setEmail] = useState(interrupted?.email ?? user ?? '');
  const descriptionField = useRef<KvoTextInputHandle>(null);

  const { mutateAsync: sendCase, isPending: isCreating } = useNewSupportCaseMutation();
  // Just the loading state is used here, to keep the spinner up while the list of cases loads.
  const { isLoading: isListLoading } = useSupportCase();

  // A layout effect sets the header before the screen is painted, so the default back button does
  // not flash up first.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerBackVisible: false,
      headerLeft: () => <CancelButton onPress={() => navigation.goBack()} />,
    });
  }, [navigation]);

  // The user may have left while a dialog or the request was open. Without the focus check, the
  // stack would then jump to its first screen under whatever they are looking at.
  const returnToStart = () => {
    if (navigation.isFocused()) navigation.dispatch(StackActions.popToTop());
  };

  const tellCreated = async (sent: SentCase) => {
    // Support data is offered if three things hold: the app is not running on the web, the
    // settings have a support key, and the organization has the beta feature. Otherwise the user
    // just gets the confirmation.
    const canSendData =
      !isWeb() && settings.supportKey !== '' && features.has(NfoFeatureKeys.hasMobileBetaFeatures);
    if (!canSendData) {
      await ask(t('CASE_CREATED.TITLE'), t('CASE_CREATED.MESSAGE'));
      returnToStart();
      return;
    }
    const answer = await ask(t('CASE_CREATED.TITLE'), t('SUPPORT_DATA.MESSAGE'), {
      positiveText: t('SUPPORT_DATA.BUTTON'),
      negativeText: ALERT_BUTTONS.cancel,
    });
    // The timer is not tied to the screen, so it still fires after the return to the start. It
    // works from `sent`, which was fixed at submission, and not from the form's state.
    if (answer === 'positive') setTimeout(() => void sendSupportDataToCase(sent), LISTING_TIME);
    returnToStart();
  };

  const submit = async (): Promise<void> => {
    // Each check gives a key or false, and `find(Boolean)` takes the first key. An empty subject
    // with a filled message gives ['SUBJECT', false], so 'SUBJECT'; if both are empty, the subject
    // is reported first.
    const missing = [isStringEmpty(subject) && 'SUBJECT', isStringEmpty(description) && 'MESSAGE'].find(
      Boolean,
    );
    if (missing) {
      await ask(t('EMPTY_CASE_ERROR.TITLE'), t(`EMPTY_CASE_ERROR.${missing}`));
      return;
    }
    // Put together before the request, so that the later delivery refers to the organization and
    // network the case was sent for, even if the user switches meanwhile. The description is the
    // typed one, without the footer.
    const sent = { subject, description, organizationId, networkEid, work: workFor('session') };
    const labels = related.map(({ label }) => label).join('\n');
    // Added to the message below a divider, so that support sees devices and app version. Without
    // related devices the line under the heading is blank.
    const footer = `Related devices:\n${labels}\nVersion: ${getVersion()}\nBuild: ${getBuildNumber()}`;
    const serials = related.map(({ device }) => device.serial);
    // Noted before the request, so a record exists if the answer never arrives. The returned
    // function closes that note. It holds serials, which can refill the form, while the request
    // carries device ids.
    const noteAnswer = noteSending({ subject, description, email, serials }, user);
    // Both outcomes become one object, so the code below can tell an answer from a failure without
    // a try block. Device ids are joined with semicolons: 7 and 9 become '7;9'. `interruptedText`
    // has a value only if the form was restored.
    const { answer, failure } = await sendCase({
      interruptedText: interrupted && description,
      description: `${description}\n\n\n----------\n${footer}`,
      email_override: email,
      related_devices: related.map(({ device }) => device.id).join(';'),
      subject,
      Customer_Assigned_Priority__c: 'Medium',
    }).then(
      (answered) => ({ answer: answered, failure: undefined }),
      (reason: unknown) => ({ answer: undefined, failure: reason }),
    );
    // Returns before `noteAnswer`, so the note stays open when the session ends during sending.
    // Calling it first would lose what the next visit needs to restore the form.
    if (isSessionEnd(failure)) return;
    noteAnswer();
    if (answer?.success) {
      await tellCreated(sent);
      return;
    }
    // No retry is offered here, unlike in the general failure below.
    if (answer?.need_captcha) {
      await ask(t('CASE_NOT_CREATED.TITLE'), t('CASE_NOT_CREATED.MESSAGE_LIMITED'));
      return;
    }
    // Also reached if the service answered without success; `failure` is then undefined and the
    // second argument supplies the text. A retry runs `submit` again with the values of the same
    // render, including a new note.
    const choice = await ask(
      t('CASE_NOT_CREATED.TITLE'),
      failureText(failure, t('CASE_NOT_CREATED.MESSAGE')),
      { positiveText: ALERT_BUTTONS.retry, negativeText: ALERT_BUTTONS.cancel },
    );
    // If the user cancels, the form keeps what was typed.
    if (choice === 'positive') return submit();
  };

  // Started by the submit button and by the return key of the email field.
  const { run: createSupportCase } = useTask(submit);

  const showDeviceList = () => {
    // The entries are handed over before navigating, so that they are in place when the table
    // opens. The callbacks travel as route parameters instead.
    setNestedModalData({ next: { entries: candidates } });
    navigation.navigate('NestedTable', {
      // Reduces the chosen rows to serials, the form in which `choose` and `remove` identify
      // devices.
      onSave: async (chosen: readonly DeviceRow[]) => choose(chosen.map(({ device }) => device.serial)),
      showDismiss: true,
      options: { customRender: renderDeviceRow, singleDismiss: true, toggle: true },
    });
  };

  // A failed reading comes first, because the list would have no proper candidates; the user is
  // offered a retry instead. On the web the list opens directly. Elsewhere a sheet asks: index 0
  // opens the list, and the other option opens 'AddHardware', which reports a serial through
  // `onSerial`.
  const showHardwareList = () => {
    if (reading.error) return showNetworkErrorWithRetry(reading.refetch);
    if (isWeb()) return showDeviceList();
    showActionSheet(
      [t('ACTION_SHEET.OPTIONS.LIST'), t('ACTION_SHEET.OPTIONS.QR')],
      (index) =>
        index === 0 ? showDeviceList() : navigation.navigate('AddHardware', { onSupportSerial: onSerial }),
      { title: t('ACTION_SHEET.TITLE') },
    );
  };

  return (
    <View style={styles.screen}>
      <FullScreenContainerView withScroll>
        <ConfigHeader title={t('HEADER.TITLE')} description={t('HEADER.DESCRIPTION')} />
        <InputRow
          value={subject}
          onChangeText={setSubject}
          placeholder={t('PLACEHOLDER.SUBJECT')}
          multiline
          autoCapitalize="sentences"
          autoCorrect
          returnKeyType={RETURN_KEY.next}
          submitBehavior="submit"
          onSubmitEditing={() => descriptionField.current?.focus()}
          testID="SUPPORT.SUBJECT"
        >
          {t('SECTION.SUBJECT')}
        </InputRow>
        <InputRow
          ref={descriptionField}
          value={description}
          onChangeText={setDescription}
          placeholder={t('PLACEHOLDER.MESSAGE')}
          multiline
          autoCapitalize="sentences"
          autoCorrect
          testID="SUPPORT.MESSAGE"
        >
          {t('SECTION.MESSAGE')}
        </InputRow>
        <DevicesSection
          devices={related}
          showHardwareList={showHardwareList}
          renderDeviceRow={renderDeviceRow}
          removeDevice={(serial) => () => remove(serial)}
        />
        <InputRow
          value={email}
          onChangeText={setEmail}
          placeholder={t('PLACEHOLDER.EMAIL')}
          keyboardType={KEYBOARD_TYPE.emailAddress}
          returnKeyType={RETURN_KEY.done}
          onSubmitEditing={createSupportCase}
          testID="SUPPORT.EMAIL"
        >
          {t('SECTION.EMAIL')}
        </InputRow>
        <RoundedButton
          onPress={createSupportCase}
          loading={isCreating}
          containerStyles={styles.submit}
          testID="SUPPORT.SUBMIT"
        >
          {I18n.t('SUBMIT')}
        </RoundedButton>
      </FullScreenContainerView>
      <LoadingSpinner visible={isCreating || isListLoading || reading.isFetching} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  device: { paddingHorizontal: SPACING.default },
  submit: { marginHorizontal: SPACING.default, marginVertical: SPACING.large },
});
