/*
 * Lays out the top of a device's page: its picture, its editable name, and its MAC and IP
 * addresses. The live status and the stored one are combined into a single status, which the
 * picture uses and which also decides what stands in place of the IP address. Each address goes
 * through `HeaderValueText`, which leaves itself out if it has nothing to show, so the header
 * itself needs no conditions for that.
 */
import { ContextHelp } from '@korrin/components/ContextHelp';
import { Features } from '@korrin/components/contextHelpTopics';
import { PRODUCT_SIZE, ProductIcon } from '@korrin/components/deviceRows/ProductIcon';
import { EditableNameHeader } from '@korrin/components/EditableNameHeader';
import { KvoText } from '@korrin/components/KvoText';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { SPACING } from '@korrin/domain/constants';
import {
  deviceName,
  getDeviceLiveStatus,
  getDeviceStatus,
  getIsMeshAccessPoint,
} from '@korrin/domain/deviceModels';
import { DeviceStatus } from '@korrin/domain/enums';
import { isText } from '@korrin/domain/guards';
import { noneIfFalsey } from '@korrin/domain/strings';
import { I18n } from '@korrin/i18n/translator';
import type { Device } from '@korrin/store/records';
import { normalizedFontSize } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

interface HeaderValueTextProps {
  label?: string;
  labelIcon?: ReactNode;
  value?: string | number | null;
  screenStyles?: StyleProp<ViewStyle>;
  headerStyles?: StyleProp<TextStyle>;
  valueStyles?: StyleProp<TextStyle>;
  onEditPress?: () => void;
}

/**
 * `memo` compares the props shallowly. The MAC address passes plain strings and a shared style, so
 * it can skip a render. The IP address gets a newly created icon element each time, so it renders
 * along with the header.
 */
export const HeaderValueText = memo(
  ({
    label,
    labelIcon,
    value,
    screenStyles,
    headerStyles,
    valueStyles,
    onEditPress,
  }: HeaderValueTextProps) => {
    // The label, its icon and the pencil disappear together with the value, so an empty string
    // never leaves a label standing alone.
    if (!label || !isText(value) || value === '') return null;
    return (
      <View style={screenStyles}>
        <View style={styles.line}>
          <KvoText textStyle="label" screenStyles={headerStyles}>
            {label}
          </KvoText>
          {labelIcon}
        </View>
        <View style={styles.line}>
          <KvoText screenStyles={valueStyles}>{value}</KvoText>
          {onEditPress && (
            <TavrinIcon
              name="edit"
              size="xs"
              color={LEGACY_COLORS.secondaryButton}
              containerStyle={styles.pencil}
              onPress={onEditPress}
              accessibilityLabel={I18n.t('EDIT')}
            />
          )}
        </View>
      </View>
    );
  },
);

interface HardwareDetailsHeaderProps {
  device: Partial<Device>;
  saveName: (name: string) => Promise<unknown>;
  /** `undefined` until the live feed has reported the device's status. */
  isLive?: boolean;
  /**
   * Only the first entry is used. Its address takes precedence over the one in `device`.
   */
  ngData?: readonly { lanIp?: string | null }[];
  /**
   * Without this function, the IP address has no pencil.
   */
  showStaticIPConfiguration?: () => void;
}

/** A device's picture, its name and its addresses. */
export const HardwareDetailsHeader = ({
  device,
  saveName,
  isLive,
  ngData,
  showStaticIPConfiguration,
}: HardwareDetailsHeaderProps) => {
  const { name, serial, model, mac, lanIp } = device;
  // The stored status is passed along because `isLive` may still be undefined when the page opens.
  const status = getDeviceLiveStatus(isLive, getDeviceStatus(device));
  const icon = <ProductIcon status={status} model={model} size={PRODUCT_SIZE.large} />;
  const address = () => {
    // The order matters: a dormant access point in a mesh gets the text for "none", not the mesh
    // description. A mesh access point that isn't dormant gets the description even if an address
    // is known.
    if (status === DeviceStatus.dormant) return I18n.t('NONE');
    if (getIsMeshAccessPoint(device)) return I18n.t('MESHED_QW_STATUS.AP_DESCRIPTION');
    // `||` skips null and empty addresses as well as missing ones. If the first entry has a
    // `lanIp` of null, the address from `device` is shown.
    return noneIfFalsey(ngData?.[0]?.lanIp || lanIp);
  };
  return (
    <View style={styles.header}>
      {icon}
      <EditableNameHeader
        entity={I18n.t('DEVICE_WORD')}
        title={deviceName({ name, serial })}
        titleStyle={styles.name}
        promptIcon={icon}
        save={saveName}
        testID="HARDWARE_DETAILS_HEADER"
      />
      <View style={styles.values}>
        <HeaderValueText
          label={I18n.t('MAC_ADDRESS')}
          value={noneIfFalsey(mac)}
          screenStyles={styles.value}
        />
        <HeaderValueText
          label={I18n.t('IP_ADDRESS')}
          labelIcon={<ContextHelp context={Features.deviceIPAddress} />}
          value={address()}
          screenStyles={styles.value}
          onEditPress={showStaticIPConfiguration}
        />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  header: { alignItems: 'center', paddingTop: SPACING.default },
  line: { flexDirection: 'row', alignItems: 'center', minHeight: SPACING.large, gap: SPACING.meager },
  pencil: { marginLeft: SPACING.meager },
  name: { fontSize: normalizedFontSize(24), color: LEGACY_COLORS.primaryButton, textAlign: 'center' },
  values: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: SPACING.large,
    rowGap: SPACING.small,
    paddingHorizontal: SPACING.default,
  },
  value: { alignItems: 'center' },
});

export default HardwareDetailsHeader;
