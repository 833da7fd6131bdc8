/*
 * Draws a bar and a line of text for the live signal of one client. The association feed drives
 * both; the bar's width is measured from the surrounding view and kept in state.
 */
import { KvoText } from '@korrin/components/KvoText';
import { LegacySingleBarGraph } from '@korrin/components/LegacySingleBarGraph';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { SPACING } from '@korrin/domain/constants';
import { isNumber } from '@korrin/domain/guards';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useAssociation } from '@korrin/store/liveTools/feeds';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

const t = makeTranslator({ scope: 'CLIENT_DETAILS' });

/** The bar is full from this signal strength on. */
const FULL_SIGNAL = 40;

interface ClientSignalStrengthProps {
  networkId?: string;
  clientMac?: string;
}

/** The strength of a client's signal at its access point, updated live. */
export const ClientSignalStrength = ({ networkId, clientMac }: ClientSignalStrengthProps) => {
  const association = useAssociation(networkId, clientMac);
  // Zero until the first layout has been measured, so the bar has no width in the first render.
  const [width, setWidth] = useState(0);
  // This must come after both hooks, since React needs the same hooks in each render.
  if (!association) return <KvoSpinner size="small" />;
  const { associated, rssi, channel, associationBand: band } = association;
  // A signal of 20 gives 20 / 40 = 0.5, and 60 is capped at 1. A disconnected client or a missing
  // reading gives an empty bar.
  const percentage = associated && isNumber(rssi) ? Math.min(rssi / FULL_SIGNAL, 1) : 0;
  return (
    <View
      testID="SIGNAL_STRENGTH"
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={styles.column}
    >
      <LegacySingleBarGraph
        roundCorners
        data={[{ percentage }]}
        graphStyles={{ width, height: SPACING.medium }}
      />
      <KvoText textStyle="label">
        {associated
          ? t('SIGNAL_STRENGTH_DETAILS', { signal: rssi, channel, band })
          : t('NOT_CONNECTED').toUpperCase()}
      </KvoText>
    </View>
  );
};

const styles = StyleSheet.create({ column: { flex: 1, rowGap: SPACING.meager } });
