/*
 * Words the entries of the usage limits for their rows. `isRule` separates rules for applications
 * from limits for all traffic, and `describeEntry` derives the texts, the present limit and the
 * mark for foreign rules from that. The list and the deletion use the same test to choose a screen
 * or a request.
 */
import { CLIENT } from '@korrin/domain/constants';
import { toList } from '@korrin/domain/formatters';
import { LAYER_7_GROUPS, rateOfLimit } from '@korrin/domain/shaping';
import { targetText } from '@korrin/domain/shapingRules';
import { formatTransferBits } from '@korrin/domain/traffic';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import type { TrafficShapingRule } from '@korrin/store/records';
import { type BandwidthLimit, PER_SSID_BANDWIDTH } from '@korrin/store/selectors/networkSettings';
import { categoryLabel } from './limitSteps';

const t = makeTranslator({ scope: 'SET_USAGE' });

/** What a section of the usage limits lists: rules for applications, and after them the limits for all traffic. */
export type LimitEntry = TrafficShapingRule | BandwidthLimit;

export const isRule = (entry: LimitEntry): entry is TrafficShapingRule => 'definitions' in entry;

interface Description {
  title: string;
  subtitle: string;
  /** In bits per second. */
  limit?: number;
  /** True for a rule from the console that this app can't edit. */
  isForeign?: boolean;
}

export const describeEntry = (entry: LimitEntry): Description => {
  const client_word = I18n.t(CLIENT);
  const perClient = (limit: number) => t('LIMIT_SUBTITLE', { limit: formatTransferBits(limit), client_word });
  if (!isRule(entry)) {
    const { identifier, limit } = entry;
    return identifier === PER_SSID_BANDWIDTH
      ? {
          title: t('PER_SSID_BANDWIDTH_LIMIT_TITLE'),
          subtitle: t('SSID_LIMIT_SUBTITLE', { limit: formatTransferBits(limit) }),
          limit,
        }
      : {
          title: t('PER_CLIENT_BANDWIDTH_LIMIT_TITLE', { client_word }),
          subtitle: perClient(limit),
          limit,
        };
  }
  // A rule is foreign if its identifier is missing or has no category here. Its targets, such as a
  // host name, then make up the title.
  const category = LAYER_7_GROUPS[entry.identifier ?? ''];
  const { settings, bandwidthLimits } = entry.perClientBandwidthLimits;
  const title = category ? categoryLabel(category) : toList(entry.definitions.map(targetText));
  const isForeign = !category;
  // Leaves `limit` out, as a rule without custom settings has no rate of its own to edit.
  if (settings !== 'custom') return { title, subtitle: t('QOS_APPLIED'), isForeign };
  // The upload limit stands for both directions, and a missing one counts as 0. `rateOfLimit`
  // converts it from the cloud's units.
  const limit = rateOfLimit(bandwidthLimits?.limitUp ?? 0);
  return { title, subtitle: perClient(limit), limit, isForeign };
};
