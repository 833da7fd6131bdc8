/*
 * Shows a support case with its messages, and sends the user's answer, a file or a change of state
 * to the server. The messages are put together from the case handed in by the list and the
 * interactions fetched by its number. Sending and closing both run through one `useTask` wrapper,
 * and their mutations' pending flags together lock the buttons and show the spinner. An answer
 * stays in the form until it has arrived, whereas closing or reopening ends with leaving the
 * screen. A closed case has no form, only the button to reopen it.
 */
import type { SupportCase } from '@korrin/api/resources/accounts';
import { IconBanner } from '@korrin/components/IconBanner';
import { KvoText } from '@korrin/components/KvoText';
import { KvoTextInput } from '@korrin/components/KvoTextInput';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { useTask } from '@korrin/components/useTask';
import { centredPage } from '@korrin/design/centredPage';
import { PaddedKeyboardAvoidingView } from '@korrin/design/KeyboardRoom';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { ALERT_BUTTONS, ask } from '@korrin/domain/dialogs';
import { formatDateString } from '@korrin/domain/formatters';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useAppSelector } from '@korrin/store/hooks';
import { getNetworkTimezone } from '@korrin/store/selectors/organizations';
import { useLayoutEffect, useRef, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { AttachFileButton, type ChosenFile } from './AttachFileButton';
import { SupportCaseMessage } from './SupportCaseMessage';
import { SupportCaseStatus } from './SupportCaseStatus';
import {
  useAddSupportCaseCommentMutation,
  useAttachFileToSupportCase,
  useSupportCaseInfo,
} from './supportCaseInfo';
import { useCloseSupportCaseMutation } from './supportCases';
import { conversationOf, isClosed, ownComment } from './supportCaseTexts';

const t = makeTranslator({ scope: 'SUPPORT_CASE_DETAILS' });

export interface SupportCaseDetailsParams {
  /** The case as the list showed it. */
  supportCase: SupportCase;
  caseNumber: string;
}

/** Shows the conversation of a support case, and lets the user answer, close or reopen it. */
export default function SupportCaseDetailsScreen({ supportCase, caseNumber }: SupportCaseDetailsParams) {
  const navigation = useScreenNavigation();
  const { border } = useThemeColors();
  // Applies to the creation date in the header, of which only the part before the first space is
  // shown, so that the time of day is dropped.
  const timeZone = useAppSelector(getNetworkTimezone);
  const info = useSupportCaseInfo(caseNumber);
  const comment = useAddSupportCaseCommentMutation(caseNumber);
  const attachment = useAttachFileToSupportCase();
  const closing = useCloseSupportCaseMutation(caseNumber);
  const [text, setText] = useState('');
  const [file, setFile] = useState<ChosenFile>();
  // Used to scroll to the end whenever the content's size changes, which covers both the first
  // load and a message added later.
  const list = useRef<FlatList>(null);
  // The file that has already arrived. If only its comment fails, the retry must not send the file again.
  const uploaded = useRef<ChosenFile>(undefined);

  // Locks the send and the close button, but not the text field or the file picker. The user can
  // therefore go on writing while an answer is on its way, which is why `send` compares before it
  // clears.
  const isBusy = comment.isPending || attachment.isPending || closing.isPending;
  // Comes from the case as it was passed in, not from the fetched info, so new data from the
  // server doesn't switch this screen between open and closed.
  const isDone = isClosed(supportCase);
  const { contactName, suppliedName } = supportCase;
  // Drops names that are missing or empty; the type predicate tells TypeScript that only strings
  // are left.
  const userNames = [contactName, suppliedName].filter((name): name is string => Boolean(name));

  useLayoutEffect(() => {
    navigation.setOptions({ title: t('TITLE', { caseNumber }) });
  }, [navigation, caseNumber]);

  // The work is passed in as an argument, so that sending and closing share the same task
  // handling.
  const { run: attempt } = useTask((work: () => Promise<unknown>) => work());

  // Part of the translation keys: an open case takes its button and question from `CLOSE_CASE`, a
  // closed one from `REOPEN_CASE`.
  const change = isDone ? 'REOPEN_CASE' : 'CLOSE_CASE';
  const closeOrReopen = async () => {
    const answer = await ask(t(`${change}.BUTTON`), t(`${change}.MESSAGE`), {
      negativeText: ALERT_BUTTONS.cancel,
    });
    // Nothing has been sent up to here, so any answer but the positive one leaves the case and the
    // screen as they are.
    if (answer !== 'positive') return;
    await attempt(async () => {
      try {
        // The argument is the wanted state: true closes an open case, false reopens a closed one.
        await closing.mutateAsync(!isDone);
      } finally {
        // Runs after a failure too, and the error still goes on to `attempt`. The focus test keeps
        // a user who has already left from being taken back one screen more.
        if (navigation.isFocused()) navigation.goBack();
      }
    });
  };

  /** The comment names the attached file, so the file is sent first. The form keeps its content until both have arrived. */
  const send = () =>
    attempt(async () => {
      // Compares the object itself, not its name. If file A arrives but its comment fails,
      // `uploaded.current` is A at the next press and only the comment is sent; a different file
      // chosen in the meantime is uploaded.
      if (file && file !== uploaded.current) {
        await attachment.mutateAsync({ file: file.content, filename: file.name, case_number: caseNumber });
        // Must come after the awaited upload. Set earlier, it would make the retry after a failed
        // upload skip the file, and the comment would name one that never arrived.
        uploaded.current = file;
      }
      // With the text "Hi" and the file log.txt, the comment is "Hi", an empty line and "Attached:
      // log.txt".
      await comment.mutateAsync(ownComment(file ? `${text}\n\nAttached: ${file.name}` : text));
      // `text` is still the value from when the button was pressed, while `typed` is the current
      // one. If the user has written on since, they differ and the newer draft is kept.
      setText((typed) => (typed === text ? '' : typed));
      // The same holds for the file: one that was chosen during the sending stays attached for the
      // next answer.
      setFile((chosen) => (chosen === file ? undefined : chosen));
    });

  // Until the interactions have been fetched, an empty list takes their place, so the case can be
  // shown at once.
  const messages = conversationOf(supportCase, info.data?.interactions ?? []);
  return (
    <PaddedKeyboardAvoidingView>
      <View {...centredPage(styles.page)}>
        <View style={styles.heading}>
          <KvoText textStyle="heading" accessibilityRole="header">
            {supportCase.subject}
          </KvoText>
        </View>
        <View style={[styles.facts, { borderColor: border.borderColor }]}>
          <View style={styles.fill}>
            <View style={styles.status}>
              <KvoText>{t('HEADER.STATUS')}</KvoText>
              <SupportCaseStatus status={supportCase.status} />
            </View>
            <KvoText>
              {t('HEADER.CREATED', {
                createdDate: formatDateString(supportCase.createdDate, timeZone).split(' ')[0],
              })}
            </KvoText>
          </View>
          <RoundedButton
            buttonType={ButtonType.secondary}
            disabled={isBusy}
            onPress={() => void closeOrReopen()}
            testID="SUPPORT_CASE.CLOSE_OR_REOPEN"
          >
            {t(`${change}.BUTTON`)}
          </RoundedButton>
        </View>
        <FlatList
          ref={list}
          data={messages}
          keyExtractor={(_, index) => String(index)}
          renderItem={({ item }) => <SupportCaseMessage possibleUserNames={userNames} comment={item} />}
          onContentSizeChange={() => list.current?.scrollToEnd({ animated: true })}
          ListFooterComponent={
            isDone ? null : (
              <IconBanner canClose bannerType="informational" alertText={t('RESPONSE_TIME_BANNER')} />
            )
          }
          style={styles.fill}
          contentContainerStyle={styles.conversation}
        />
        {!isDone && file && (
          <View style={[styles.file, { borderColor: border.borderColor }]}>
            <KvoText textStyle="secondary" numberOfLines={1} screenStyles={styles.fileName}>
              {file.name}
            </KvoText>
            <TavrinIcon
              name="close"
              size="s"
              hitSlop={SPACING.small}
              onPress={() => setFile(undefined)}
              accessibilityLabel={`${I18n.t('DELETE')} ${file.name}`}
            />
          </View>
        )}
        {!isDone && (
          <View style={[styles.answer, { borderColor: border.borderColor }, file && styles.belowFile]}>
            <AttachFileButton hasFile={file !== undefined} setFile={setFile} />
            <View style={[styles.box, { borderColor: border.borderColor }]}>
              <KvoTextInput
                multiline
                value={text}
                onChangeText={setText}
                placeholder={t('COMMENT_PLACEHOLDER')}
                textStyle={styles.field}
                testID="SUPPORT_CASE.COMMENT"
              />
            </View>
            <RoundedButton
              disabled={isBusy || !text.trim()}
              onPress={() => void send()}
              height={40}
              screenStyles={styles.send}
              testID="SUPPORT_CASE.SEND"
            >
              ↑
            </RoundedButton>
          </View>
        )}
      </View>
      <LoadingSpinner visible={info.isFetching || isBusy} />
    </PaddedKeyboardAvoidingView>
  );
}

/**
 * `belowFile` has to follow `answer` in the style array, since later entries win: the file row
 * above already draws the dividing line, and the form must not add a second one. The width in
 * `send` matches the height of 40 given to the button, which makes it square. `maxHeight` in
 * `field` keeps a long answer from pushing the conversation off the screen.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  fill: { flex: 1 },
  heading: { paddingHorizontal: SPACING.default, paddingTop: SPACING.default },
  facts: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.small,
    padding: SPACING.default,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  status: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', marginBottom: SPACING.small },
  conversation: { padding: SPACING.default },
  answer: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.small,
    padding: SPACING.small,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  file: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.small,
    paddingHorizontal: SPACING.default,
    paddingTop: SPACING.small,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  fileName: { flexShrink: 1 },
  belowFile: { borderTopWidth: 0 },
  box: {
    flex: 1,
    borderWidth: 1,
    borderRadius: 16,
    paddingHorizontal: SPACING.medium,
    paddingVertical: SPACING.tiny,
  },
  field: { maxHeight: 80 },
  send: { width: 40, paddingVertical: 0 },
});
