/*
 * Draws one line that consists of an icon for the connection type, the connection's label, the
 * translated "VIA" text and the name of the node. `connectionLabel` builds the label, and
 * `LinkText` draws both names, each as a link only if it has a handler. The caller decides whether
 * there is a connection to show; nothing here hides the line when the values are missing.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { ConnectionType } from '@korrin/domain/enums';
import { makeTranslator } from '@korrin/i18n/scoped';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { LEGACY_COLORS, TEXT_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';
import { KvoText } from './KvoText';
import { TavrinIcon, type TavrinIconProps } from './TavrinIcon';

const t = makeTranslator({ scope: 'DETAILS_HEADER' });

export interface ConnectionProps {
  connectionType?: ConnectionType;
  /** A port's number, or the name of a wireless or VPN connection. */
  connectionName?: string | number | null;
  /** The name of the device through which the connection goes. */
  connectedNode?: string | null;
  iconSize?: TavrinIconProps['size'];
  /**
   * Makes the label a link. `connectedNodeOnPress` does the same for the node's name, and either
   * can be given alone.
   */
  connectionOnPress?: () => void;
  connectedNodeOnPress?: () => void;
  /** Shows the name of a wired connection without the word "Port". */
  skipDisplayPort?: boolean;
}

/**
 * Partial on purpose of the lookup below: a type without an entry, such as a wired one, falls back
 * to "sitemap".
 */
const glyphs: Partial<Record<ConnectionType, string>> = { wireless: 'wifi', vpn: 'vpn' };

/**
 * A wired connection named 7 gets the translated port text with 7 filled in, or just "7" with
 * `skipDisplayPort`. A VPN has a text of its own, and other types show the bare name.
 */
const connectionLabel = ({ connectionType, connectionName, skipDisplayPort }: ConnectionProps): string => {
  if (connectionType === ConnectionType.wired && !skipDisplayPort) {
    return t('CONNECTED_TO_PORT', { port_name: connectionName });
  }
  if (connectionType === ConnectionType.vpn) return t('CLIENT_VPN', { connection_name: connectionName });
  // Without the `??`, a missing name would be shown as the word "null" or "undefined".
  return String(connectionName ?? '');
};

/**
 * The handler decides everything: with one, the text has the link role and colour; without one,
 * it's disabled and grey like a placeholder.
 */
const LinkText = ({ text, onPress }: { text?: string | null; onPress?: () => void }) => {
  const { navigation } = useThemeColors();
  return (
    <KvoText
      textStyle="small"
      truncation={30}
      onPress={onPress}
      disabled={!onPress}
      accessibilityRole={onPress && 'link'}
      screenStyles={{ color: onPress ? navigation.primary : TEXT_COLORS.placeholder }}
    >
      {text}
    </KvoText>
  );
};

/** Shows how a client is connected, and through which device. */
export const DetailsHeaderConnections = (props: ConnectionProps) => {
  const { connectionType, connectedNode, iconSize, connectionOnPress, connectedNodeOnPress } = props;
  // A missing type makes the bracket undefined, so it gets the fallback as well.
  const glyph = (connectionType && glyphs[connectionType]) ?? 'sitemap';
  return (
    <View style={styles.row} testID="connections-data">
      <TavrinIcon
        name={glyph}
        size={iconSize}
        testID={`${glyph}-icon`}
        color={LEGACY_COLORS.secondaryTextColor}
        containerStyle={styles.glyph}
        hasGradient={__TAVRIN_LUMO__ && connectionType !== ConnectionType.vpn}
      />
      <LinkText text={connectionLabel(props)} onPress={connectionOnPress} />
      <KvoText textStyle="small">{` ${t('VIA')} `}</KvoText>
      <LinkText text={connectedNode} onPress={connectedNodeOnPress} />
    </View>
  );
};

/**
 * The icon and the texts are separate items, so a narrow screen can move the node's name to the
 * next line.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  glyph: { marginRight: SPACING.meager },
});

export default DetailsHeaderConnections;
