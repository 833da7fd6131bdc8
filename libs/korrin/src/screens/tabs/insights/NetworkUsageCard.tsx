/*
 * Sums up the traffic in three tiles: download, upload and average. The figures and their loading
 * state come from `useNetworkUsage`, which the full report uses too, and `InsightCard` handles
 * failures and the press that opens that report.
 */
import { useNewerNavigation } from '@korrin/components/navigation';
import { Box } from '@korrin/design/Box';
import { Card } from '@korrin/design/Card';
import { Numeral } from '@korrin/design/Numeral';
import { Status } from '@korrin/design/Status';
import { Text } from '@korrin/design/Text';
import { formatAndParseKibibytes } from '@korrin/domain/traffic';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { InsightCard } from './InsightCard';
import { useNetworkUsage } from './networkUsage';

/**
 * Adds its scope to the key: `t('DOWNLOAD')` looks up `USAGE_CHART.DOWNLOAD`. `I18n.t` below takes
 * the whole key.
 */
const t = makeTranslator({ scope: 'USAGE_CHART' });

interface AmountProps {
  /**
   * The unscaled amount. The tile picks the unit itself, so callers mustn't convert beforehand.
   */
  kibibytes: number;
  label: string;
  /**
   * Stands beside the label. Only the average uses it, for its status mark.
   */
  children?: ReactNode;
}

const Amount = ({ kibibytes, label, children }: AmountProps) => {
  // The number and its unit come apart because `Numeral` takes them separately.
  const { value, unit } = formatAndParseKibibytes(kibibytes);
  return (
    <View style={styles.amount}>
      <Card.Well>
        <Numeral value={value} units={unit} />
        <Box flexDirection="row" alignItems="center" gap="2xs">
          <Text weight="bold">{label}</Text>
          {children}
        </Box>
      </Card.Well>
    </View>
  );
};

/** The traffic of the current site, or of the Wi-Fi network that the user has picked. */
export const NetworkUsageCard = () => {
  const { navigate } = useNewerNavigation();
  // Called without an id, whereas the report passes on the one from its route parameters.
  const { usage, reading, isLoading } = useNetworkUsage();
  return (
    <InsightCard
      title={I18n.t('HOME.USAGE.TITLE')}
      reading={reading}
      testID="NETWORK_USAGE_CARD"
      loading={isLoading}
      loadingContentHeight="medium"
      onPress={() => navigate('NetworkUsage')}
    >
      <Card.Content flexDirection="row" flexWrap="wrap" gap="xs">
        <Amount kibibytes={usage.download} label={t('DOWNLOAD')} />
        <Amount kibibytes={usage.upload} label={t('UPLOAD')} />
        <Amount kibibytes={usage.average} label={t('AVERAGE')}>
          <Status status="warning" />
        </Amount>
      </Card.Content>
    </InsightCard>
  );
};

// On a narrow phone, long amounts wrap onto a second line, and grow to fill it.
const styles = StyleSheet.create({ amount: { flexGrow: 1 } });
