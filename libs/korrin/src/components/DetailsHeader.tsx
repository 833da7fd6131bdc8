/*
 * Stacks the parts of a details header: the title row with an optional status icon, the caller's
 * own element, the connection line and an alert banner. `DetailsHeader` decides which parts appear
 * and hands the connection props on, untouched, to `DetailsHeaderConnections`. The parts don't
 * depend on each other, so a client without a connection can still show its alert.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { ConnectionType, GeneralStatus } from '@korrin/domain/enums';
import { isString } from '@korrin/domain/guards';
import { appSelect } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { BannerAlert } from './alerts';
import { type ConnectionProps, DetailsHeaderConnections } from './DetailsHeaderConnections';
import { KvoText } from './KvoText';
import { StatusIcon } from './StatusIcon';
import { TavrinIcon } from './TavrinIcon';

export interface DetailsHeaderProps extends ConnectionProps {
  /** The name: a text, or an element that is drawn as it is. */
  description?: ReactNode;
  /**
   * Without a status, the name stands alone in the title row.
   */
  status?: string | null;
  /**
   * Draws the status icon hollow; it has no effect without a `status`.
   */
  isMeshDevice?: boolean;
  /** Drawn below the name. */
  CustomHeader?: ReactNode;
  /** For a client that is limited (`alertType` is "alerting") or blocked. */
  alert?: { alertType?: string; alertText?: string } | null;
  testID?: string;
}

/**
 * Any type other than `GeneralStatus.alerting`, a missing one included, gets the block icon in the
 * offline colour. The icon's name is also part of the test ID, so "alerting" gives
 * "warning-icon-alerting".
 */
const AlertIcon = ({ alertType }: { alertType?: string }) => {
  const { alerting, offline } = useThemeColors().status;
  const isWarning = alertType === GeneralStatus.alerting;
  const name = isWarning ? 'warning' : 'block';
  return (
    <TavrinIcon
      name={name}
      size="xs"
      color={isWarning ? alerting.color : offline.color}
      containerStyle={styles.alertIcon}
      testID={`${name}-icon-${alertType}`}
    />
  );
};

/** The top of a details screen: the name, how the client is connected, and whether it's limited or blocked. */
export const DetailsHeader = ({
  description,
  status,
  isMeshDevice = false,
  CustomHeader,
  alert,
  testID,
  ...connection
}: DetailsHeaderProps) => {
  const { connectionType, connectionName, connectedNode } = connection;
  // The line needs a real connection type, a name and a node. A name of 0 or an empty text counts
  // as missing. The result is one of these operands rather than a boolean, so the code below uses
  // a ternary with null: a bare 0 or text must not end up directly in a `View`.
  const isConnected =
    connectionType && connectionType !== ConnectionType.none && connectionName && connectedNode;
  // The banner depends on `alertText` alone; an `alertType` without a text shows nothing.
  return (
    <View style={styles.header} testID={testID}>
      <View style={styles.titleRow}>
        {status && (
          <StatusIcon
            status={status}
            isHollow={isMeshDevice}
            testID={`${status}-icon`}
            screenStyles={styles.status}
          />
        )}
        {isString(description) ? (
          <KvoText
            accessibilityRole="header"
            textStyle={appSelect({ lumo: 'heading', enterprise: 'header' } as const)}
            screenStyles={styles.name}
          >
            {description}
          </KvoText>
        ) : (
          description
        )}
      </View>
      {CustomHeader}
      {isConnected ? <DetailsHeaderConnections {...connection} /> : null}
      {alert?.alertText ? (
        <BannerAlert
          testID="banner-alert"
          alertType={alert.alertType}
          alertText={alert.alertText}
          textAlign="left"
          customIcon={<AlertIcon alertType={alert.alertType} />}
        />
      ) : null}
    </View>
  );
};

/**
 * `rowGap` puts space only between parts that are drawn, so a part that is null leaves no hole.
 * `name` can shrink, which lets a long name wrap beside the status icon.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'column',
    justifyContent: 'flex-start',
    alignSelf: 'stretch',
    marginHorizontal: SPACING.default,
    paddingBottom: SPACING.default,
    rowGap: SPACING.small,
    ...appSelect<ViewStyle, ViewStyle>({
      lumo: {
        borderBottomWidth: StyleSheet.hairlineWidth,
        borderBottomColor: LEGACY_COLORS.bottomBorderColor,
      },
      enterprise: {},
    }),
  },
  titleRow: { flexDirection: 'row', alignItems: 'center' },
  name: { flexShrink: 1 },
  status: { marginRight: SPACING.small },
  alertIcon: { marginRight: SPACING.small },
});

export default DetailsHeader;
