/*
 * Sets one speed limit for a whole Wi-Fi network, shared by its clients. `useLimitEditor` turns
 * `editLimitDown` into a slider position, `LimitSlider` shows and moves that position, and on save
 * the hook hands a converted limit to `setSsid`. The hook also sets up the header with its
 * buttons, so this screen renders just the title, the slider and the explanations.
 */
import { ConfigHeader } from '@korrin/components/ConfigHeader';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { KvoText } from '@korrin/components/KvoText';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { SPACING } from '@korrin/domain/constants';
import { TRAFFIC_SHAPING_LIMIT_VALUES } from '@korrin/domain/shaping';
import { formatTransferBits } from '@korrin/domain/traffic';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { slimSsidsByIdSelector } from '@korrin/store/selectors/ssids';
import { StyleSheet } from 'react-native';
import { LimitSlider } from './LimitSlider';
import { useLimitEditor } from './useLimitEditor';

const t = makeTranslator({ scope: 'PER_SSID_USAGE_LIMIT' });

export interface LimitSSIDUsageParams {
  ssidNumber: number;
  /** The present limit in bits per second. */
  editLimitDown?: number;
  onTitle: string;
}

/** Limits the speed that all clients of a Wi-Fi network share. */
export const LimitSSIDUsage = ({ ssidNumber, editLimitDown, onTitle }: LimitSSIDUsageParams) => {
  const { setSsid } = useActions();
  const networkId = useRequiredNetworkId('LimitSSIDUsageScreen');
  // The store may not hold this network, so the title below reads the name with `?.`.
  const ssid = useAppSelector(slimSsidsByIdSelector)[ssidNumber];
  // Without `editLimitDown` the hook treats the limit as new, and the slider starts at position 0.
  const { editor, position, setPosition } = useLimitEditor({
    limit: editLimitDown,
    // `limit` is already in the cloud's units here. One slider serves both directions, so saving
    // makes the upload and the download limit equal.
    save: (limit) =>
      setSsid(networkId, {
        number: ssidNumber,
        perSsidBandwidthLimitUp: limit,
        perSsidBandwidthLimitDown: limit,
      }),
  });
  return (
    <EditorScreen editor={editor}>
      <ConfigHeader title={t('HEADER', { ssid_name: ssid?.name })} />
      <SectionListHeader withHorizontalMargin heading={onTitle} />
      <LimitSlider position={position} onChange={setPosition}>
        {t('LIMIT_SPEED', { speed: formatTransferBits(TRAFFIC_SHAPING_LIMIT_VALUES[position]) })}
      </LimitSlider>
      <KvoText screenStyles={styles.text}>{t('SUBTITLE')}</KvoText>
    </EditorScreen>
  );
};

const styles = StyleSheet.create({ text: { margin: SPACING.default } });

export default LimitSSIDUsage;
