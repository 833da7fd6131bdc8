/*
 * Lists how much of a client's traffic each application caused. The usages and the rules of one
 * counter set go through processClientRusage, and each row that comes out is drawn with its usage,
 * percentage and colour. Until both the usages and the rules are there, nothing is rendered, not
 * even a loading state. The component is memoized, so a parent's render with the same props
 * doesn't compute the rows again.
 */
import { isGraphColor } from '@korrin/components/LegacySingleBarGraph';
import { SummaryList } from '@korrin/components/SummaryList';
import { UsageRow } from '@korrin/components/UsageRow';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { CLIENT } from '@korrin/domain/constants';
import { RUSAGE_KEY } from '@korrin/domain/rusage';
import { I18n } from '@korrin/i18n/translator';
import type { CounterSet } from '@korrin/store/records';
import { processClientRusage } from '@korrin/store/selectors/usage';
import { memo } from 'react';

interface ClientApplicationUsageListProps {
  /** The keys are the names of applications. */
  applicationUsages?: Parameters<typeof processClientRusage>[0];
  counterSets: Readonly<Record<string, CounterSet | undefined>>;
  loading?: boolean;
}

/** The applications that caused a client's traffic. */
export const ClientApplicationUsageList = memo(
  ({ applicationUsages, counterSets, loading }: ClientApplicationUsageListProps) => {
    // The theme's graph colours serve as a filter: a row's colour that isGraphColor doesn't accept
    // is left out, and UsageRow gets undefined instead.
    const { graphColors } = useThemeColors();
    const ruleSet = counterSets[RUSAGE_KEY];
    if (!applicationUsages || !ruleSet?.rules) return null;
    return (
      <SummaryList
        heading={I18n.t('CLIENT_USAGE.HEADING')}
        subheading={I18n.t('CLIENT_DETAILS.APPLICATIONS.SUBTITLE', { client_word: I18n.t(CLIENT) })}
        contentRows={processClientRusage(applicationUsages, ruleSet)}
        customRenderRow={({ children, usage, percent, color }) => (
          <UsageRow
            usage={usage}
            percent={percent}
            color={isGraphColor(color, graphColors) ? color : undefined}
          >
            {children}
          </UsageRow>
        )}
        loading={loading}
        disableBottomBorder
      />
    );
  },
);
