/*
 * Collects what is known about a device and shows it as a list of labelled rows. The component
 * reads the current network, the appliance settings, the firmware information and a feature flag
 * through hooks, and passes them with the caller's props to `nodeInfoCardContentForDevice`, which
 * decides the rows. How a row looks is up to the caller, because `renderRow` goes to the list as
 * it is.
 */
import { useFirmwareUpgrades } from '@korrin/api/resources/appliance';
import { SummaryList } from '@korrin/components/SummaryList';
import { isQZModel } from '@korrin/domain/deviceModels';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useHasAlphaFeatures } from '@korrin/store/useNFOs';
import type { ReactNode } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { useApplianceSettings } from './applianceSettings';
import { type InfoDevice, type InfoRow, nodeInfoCardContentForDevice } from './nodeInfo';

interface NodeInfoCardProps {
  device: InfoDevice;
  heading?: string;
  headingTextStyle?: StyleProp<TextStyle>;
  renderRow: (row: InfoRow, index: number) => ReactNode;
  /** If absent, the card doesn't say whether the device has fetched its latest settings. */
  timezone?: string;
  /**
   * Only the `imei` of the first entry is read. If the list is absent or empty, the row builder
   * gets `undefined`.
   */
  ngData?: readonly { imei?: string | number | null }[];
  disableBottomBorder?: boolean;
  testID?: string;
}

/** The facts about a device. */
export const NodeInfoCard = ({
  device,
  heading,
  headingTextStyle,
  renderRow,
  timezone,
  ngData,
  disableBottomBorder,
  testID,
}: NodeInfoCardProps) => {
  const networkId = useCurrentNetworkId() ?? '';
  const isGateway = isQZModel(device);
  // The hook must run for every device, so it takes the gateway test as an argument. The result is
  // also replaced by `undefined` below unless the device is a gateway.
  const { data: applianceSettings } = useApplianceSettings(isGateway);
  // The query is enabled only while there is a current network, so the fallback id above is never
  // used for a request.
  const { data: firmwareInfo } = useFirmwareUpgrades({ networkId }, { enabled: Boolean(networkId) });
  const hasAlphaFeatures = useHasAlphaFeatures();
  return (
    <SummaryList
      heading={heading}
      headingTextStyle={headingTextStyle}
      contentRows={nodeInfoCardContentForDevice(device, {
        timezone,
        imei: ngData?.[0]?.imei,
        applianceSettings: isGateway ? applianceSettings : undefined,
        firmwareInfo,
        hasAlphaFeatures,
      })}
      customRenderRow={renderRow}
      disableBottomBorder={disableBottomBorder}
      testID={testID}
    />
  );
};

export default NodeInfoCard;
