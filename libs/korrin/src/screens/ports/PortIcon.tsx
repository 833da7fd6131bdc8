/*
 * Draws a port glyph in the colour of its status and, for an uplink or a powered port, a small
 * mark on top. `QZPortIcon` reduces a live gateway port to the plain flags of `PortIcon`, which
 * passes them with the current theme to `portStatusColor`. No state is kept here, and both
 * components are memoised, so an unchanged port needn't be drawn again with its list.
 */
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { useTheme } from '@korrin/design/legacyThemeHooks';
import { isPortEnabled, isUplinkPort, type NumberedPort } from '@korrin/domain/appliancePorts';
import { DEFAULT_ICON_SIZES } from '@korrin/images/iconSizes';
import { themeColors } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

export const PortIconTypes = { rj45: 'port', sfp: 'port-sfp' } as const;
export type PortIconTypes = (typeof PortIconTypes)[keyof typeof PortIconTypes];

export const PortIconSizes = { extraSmall: 'xs', large: 'l' } as const;
export type PortIconSizes = (typeof PortIconSizes)[keyof typeof PortIconSizes];

/**
 * The order of the checks decides when several flags are set: disabled beats alerting, and
 * alerting beats connected. A port that is off, connected and alerting gets `port.disabled`; once
 * it is on, the same port gets `port.alerting`.
 */
export const portStatusColor = (
  disabled: boolean,
  connected: boolean,
  alerting: boolean,
  theme?: string | null,
): string => {
  const { port } = themeColors(theme);
  if (disabled) return port.disabled;
  if (alerting) return port.alerting;
  return connected ? port.active : port.disconnected;
};

interface PortIconProps {
  alerting?: boolean;
  connected?: boolean;
  enabled?: boolean;
  poe?: boolean;
  uplink?: boolean;
  portType?: PortIconTypes;
  size?: PortIconSizes;
  screenStyles?: StyleProp<ViewStyle>;
}

/** A port in the colour of its status, with a mark for an uplink or a port that supplies power. */
export const PortIcon = memo(
  ({
    alerting = false,
    connected = false,
    enabled = true,
    poe = false,
    uplink = false,
    portType = PortIconTypes.rj45,
    size = PortIconSizes.large,
    screenStyles,
  }: PortIconProps) => {
    const color = portStatusColor(!enabled, connected, alerting, useTheme());
    // The mark's box has the same side as the glyph, so its content is centred on it. With a width
    // of 40 the arrow would be 12 and the bolt 16. An uplink that also supplies power shows the
    // arrow.
    const width = DEFAULT_ICON_SIZES[size];
    return (
      <View style={screenStyles}>
        <TavrinIcon name={portType} size={size} color={color} />
        {(uplink || poe) && (
          <View style={[styles.mark, { width, height: width }]}>
            <TavrinIcon
              name={uplink ? 'arrow-up' : 'bolt'}
              size={width * (uplink ? 0.3 : 0.4)}
              color={LEGACY_COLORS.whiteBackground}
            />
          </View>
        )}
      </View>
    );
  },
);

interface QZPortIconProps {
  livePortData: NumberedPort & { carrier?: unknown };
  screenStyles?: StyleProp<ViewStyle>;
}

/** A port of a security gateway. */
export const QZPortIcon = memo(({ livePortData, screenStyles }: QZPortIconProps) => {
  // The arrow of an uplink appears only while the port has a carrier. `alerting` isn't passed, so
  // it stays false.
  const connected = Boolean(livePortData.carrier);
  return (
    <PortIcon
      connected={connected}
      uplink={connected && isUplinkPort(livePortData)}
      enabled={isPortEnabled(livePortData)}
      screenStyles={screenStyles}
    />
  );
});

/**
 * Without the absolute position the mark would be laid out below the glyph and make the icon
 * taller.
 */
const styles = StyleSheet.create({
  mark: { position: 'absolute', alignItems: 'center', justifyContent: 'center' },
});

export default PortIcon;
