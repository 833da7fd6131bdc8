/*
 * Frames the association overview in a summary card: the parent's loading flag and reading go only
 * to the card, while the overview inside gets no props and so depends on neither of them.
 */
import { SummaryCard } from '@korrin/components/SummaryCard';
import { makeTranslator } from '@korrin/i18n/scoped';
import type { HealthCardProps } from './useHealthData';
import { WirelessHealthAssocOverview } from './WirelessHealthAssocOverview';

const t = makeTranslator({ scope: 'ASSOCIATION_STATS.SUMMARY_HEADER' });

/** Whether clients are able to connect. */
export const AssociationStatsCard = ({ isLoading, reading }: HealthCardProps) => (
  <SummaryCard heading={t('HEADING')} subheading={t('SUBHEADING')} loading={isLoading} reading={reading}>
    <WirelessHealthAssocOverview />
  </SummaryCard>
);

export default AssociationStatsCard;
