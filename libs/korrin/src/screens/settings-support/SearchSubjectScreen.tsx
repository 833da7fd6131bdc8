/*
 * Takes the user's question, looks for matching articles once the typing has paused, and offers to
 * open a support case with the same text. The text in the field is the source of everything: a
 * delayed copy drives the search, while the footer's buttons use the text as it stands.
 * `hasOpenedResult` remembers whether a result was opened, and decides which analytics event is
 * logged when the user leaves or opens a case.
 */
import { ConfigHeader } from '@korrin/components/ConfigHeader';
import { ContainerWithFooter, FullScreenContainerView } from '@korrin/components/containers';
import { CancelButton } from '@korrin/components/headerButtons';
import { InputRow } from '@korrin/components/InputRow';
import { useScreenNavigation } from '@korrin/components/navigation';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { SummaryList } from '@korrin/components/SummaryList';
import { useAnalytics } from '@korrin/components/useAnalytics';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { RETURN_KEY, SPACING } from '@korrin/domain/constants';
import { showActionSheet } from '@korrin/domain/dialogs';
import { communityQueryUrl, communityResultUrl, documentationQueryUrl } from '@korrin/domain/links';
import { makeTranslator } from '@korrin/i18n/scoped';
import { FIREBASE_EVENTS } from '@korrin/store/actions/analytics';
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useInterruptedCase } from './interruptedCase';
import { removeTags, useSubjectSearch } from './subjectSearch';

const t = makeTranslator({ scope: 'SEARCH_SUBJECT' });

/**
 * In milliseconds.
 */
const QUIET_TIME = 1000;

/** Returns the text, but follows its changes only when the user has stopped typing. */
const useSettled = (text: string): string => {
  // Starts empty even if the field already holds a subject, so a subject taken over from an
  // interrupted case is also searched for only after the quiet time.
  const [settled, setSettled] = useState('');
  useEffect(() => {
    const timer = setTimeout(() => setSettled(text), QUIET_TIME);
    // Each change cancels the timer of the one before. With keystrokes at 0, 400 and 900 ms, the
    // first two timers never fire and the text settles once, at 1900 ms. The cleanup also stops
    // the timer when the screen goes away.
    return () => clearTimeout(timer);
  }, [text]);
  return settled;
};

/** Searches for answers to the user's question, before a support case is opened about it. */
export default function SearchSubjectScreen() {
  const navigation = useScreenNavigation();
  const logEvent = useAnalytics();
  // The interrupted case only supplies the initial value. `useState` ignores it on later renders,
  // so it can't overwrite what the user has typed since.
  const [subject, setSubject] = useState(useInterruptedCase()?.subject ?? '');
  const [hasOpenedResult, setHasOpenedResult] = useState(false);
  const { results, isSearching } = useSubjectSearch(useSettled(subject));

  // The header button is created once for each `navigation`, so a plain closure would still see
  // `hasOpenedResult` as false after a result was opened. The effect event reads the current
  // value.
  const leave = useEffectEvent(() => {
    if (hasOpenedResult) logEvent(FIREBASE_EVENTS.resovledIssueWithClick);
    navigation.goBack();
  });
  useLayoutEffect(() => {
    navigation.setOptions({
      headerBackVisible: false,
      headerLeft: () => <CancelButton onPress={() => leave()} />,
    });
  }, [navigation]);

  // The flag is never reset on this screen, so one opened result counts for the rest of the visit,
  // even if the user changes the question afterwards.
  const openResult = (link: string) => {
    logEvent(FIREBASE_EVENTS.resourceResultClicked);
    setHasOpenedResult(true);
    communityResultUrl(link);
  };
  // The index follows the order of the labels, so the documentation has to stay first. Both
  // searches use the text as typed, which may be newer than the one the listed results belong to.
  const seeAll = () =>
    showActionSheet(
      [t('SEE_ALL_RESULTS.DOCUMENTATION_QUERY_LINK'), t('SEE_ALL_RESULTS.COMMUNITY_QUERY_LINK')],
      (index) => (index === 0 ? documentationQueryUrl(subject) : communityQueryUrl(subject)),
    );
  // `navigate` gets the current text and not the settled one, so a case opened within the quiet
  // time still has the complete subject.
  const openCase = () => {
    logEvent(
      hasOpenedResult ? FIREBASE_EVENTS.openedCaseWithClicking : FIREBASE_EVENTS.openedCaseWithoutClicking,
    );
    navigation.navigate('ContactSupport', { subject });
  };

  return (
    <ContainerWithFooter
      container={
        <FullScreenContainerView withScroll keyboardShouldPersistTaps="handled">
          <ConfigHeader title={t('HEADER.TITLE')} description={t('HEADER.SUBTITLE')} />
          <InputRow
            value={subject}
            onChangeText={setSubject}
            placeholder={t('PLACEHOLDER')}
            returnKeyType={RETURN_KEY.done}
            testID="SEARCH_SUBJECT.SUBJECT"
          >
            {t('SUBJECT')}
          </InputRow>
          {isSearching ? (
            <KvoSpinner />
          ) : (
            <SummaryList
              contentRows={[]}
              disableBottomBorder
              disclosureRows={results.map(({ title, preview, link }) => ({
                label: title,
                subtitle: removeTags(preview),
                onPress: () => openResult(link),
              }))}
            />
          )}
        </FullScreenContainerView>
      }
      footer={
        <View style={styles.footer}>
          <RoundedButton
            buttonType={ButtonType.secondary}
            disabled={results.length === 0}
            onPress={seeAll}
            containerStyles={styles.button}
          >
            {t('SEE_ALL_RESULTS_BUTTON')}
          </RoundedButton>
          <RoundedButton disabled={subject === ''} onPress={openCase} containerStyles={styles.button}>
            {t('OPEN_CASE_BUTTON')}
          </RoundedButton>
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  footer: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', padding: SPACING.small },
  button: { margin: SPACING.small },
});
