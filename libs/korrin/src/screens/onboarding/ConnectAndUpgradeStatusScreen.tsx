/*
 * Lists the devices being set up, each as a row with a status icon, under a headline chosen from
 * the overall `status`. Nodes and devices come from the store, and `mapOnboardingNodesToRowData`
 * joins them into the rows' props, so the list follows the store while the screen is open.
 * `status` itself comes in through `withOnboardingData`.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { HardwareRow, ProductIconSize } from '@korrin/components/deviceRows/HardwareRow';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useAppSelector } from '@korrin/store/hooks';
import { getOnboardingNodes } from '@korrin/store/selectors/onboarding';
import { devicesState } from '@korrin/store/selectors/root';
import { StyleSheet, View } from 'react-native';
import { ConnectAndUpgradeBody } from './ConnectAndUpgradeBody';
import { getOnboardingHeaderForStatus, mapOnboardingNodesToRowData } from './stages';
import { type OnboardingDataProps, withOnboardingData } from './withOnboardingData';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.CONNECT_AND_UPGRADE_STATUS' });

/** The progress of each new device. */
export const ConnectAndUpgradeStatusScreen = ({ status }: OnboardingDataProps) => {
  // The call also returns `navigate`, which the legend link below needs.
  const { navigate } = useCloseButton({ side: 'headerLeft' });
  const nodes = useAppSelector(getOnboardingNodes);
  const devices = useAppSelector(devicesState);
  // Rows are keyed by position, so when the list changes, a row component is reused for whichever
  // device now has its place. A row must therefore take everything it shows from its props.
  return (
    <FullScreenContainerView withScroll>
      <ConnectAndUpgradeBody
        headerTitle={t(getOnboardingHeaderForStatus(status))}
        onLEDLegendPress={() => navigate('LEDColorLegend', { onboarding: true })}
      />
      {mapOnboardingNodesToRowData(devices, nodes).map((row, index) => (
        <View key={index} style={styles.row}>
          <HardwareRow {...row} showStatusIcon productIconSize={ProductIconSize.small} />
        </View>
      ))}
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({
  row: { paddingHorizontal: SPACING.default, paddingVertical: SPACING.small },
});

export default withOnboardingData(ConnectAndUpgradeStatusScreen);
