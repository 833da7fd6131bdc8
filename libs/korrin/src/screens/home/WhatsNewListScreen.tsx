/*
 * Turns the announcements in the store into rows, in the order of `FEATURE_KEYS`, and marks the
 * unread ones. Pressing a row records the feature as read and then hands the announcement's fields
 * to the detail screen as parameters. When there is nothing to announce, a text below the table
 * says so.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { DisclosureRow } from '@korrin/components/DisclosureRow';
import { KvoText } from '@korrin/components/KvoText';
import { Table } from '@korrin/components/Table';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { getWhatsNew } from '@korrin/store/selectors/whatsNew';
import { type Announcement, FEATURE_KEYS } from '@korrin/store/whatsNewFeatures';
import { StyleSheet } from 'react-native';

const t = makeTranslator({ scope: 'WHATS_NEW' });

/**
 * An announcement counts as read when `read` is exactly `true`, so a missing value still shows the
 * mark.
 */
const getValueText = ({ read }: Announcement) =>
  read === true ? undefined : <KvoText textStyle="activeTab">{t('NEW')}</KvoText>;

/** Lists the new features that the app announces. */
const WhatsNewListScreen = () => {
  const { navigate } = useCloseButton();
  const { readNewFeature } = useActions();
  const whatsNew = useAppSelector(getWhatsNew);
  // A key without an announcement yields an empty list and so vanishes. The rows therefore needn't
  // check for undefined.
  const entries = FEATURE_KEYS.flatMap((key) => {
    const announcement = whatsNew[key];
    return announcement ? [{ key, announcement }] : [];
  });
  return (
    <FullScreenContainerView withScroll>
      <Table
        title={t('HIGHLIGHTED_FEATUERS')}
        entries={entries}
        renderRow={({ key, announcement }) => (
          <DisclosureRow
            value={getValueText(announcement)}
            onPress={() => {
              readNewFeature(key);
              const { title, message, featureScreen, presentedModally, showDoc, screenProps } = announcement;
              // The detail screen shows `title` as it gets it but translates `message` itself.
              // Translating `message` here would make it look up a finished text as a key.
              navigate('WhatsNewDetail', {
                title: t(title),
                ...{ message, featureScreen, presentedModally, showDoc, screenProps },
              });
            }}
          >
            {t(announcement.title)}
          </DisclosureRow>
        )}
      />
      {entries.length === 0 && <KvoText screenStyles={styles.none}>{t('NO_FEATURE')}</KvoText>}
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({ none: { margin: SPACING.default } });

export default WhatsNewListScreen;
