import { type Layer7Group, TRAFFIC_SHAPING_LIMIT_VALUES } from '@korrin/domain/shaping';
import { formatTransferBits } from '@korrin/domain/traffic';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';

const t = makeTranslator({ scope: 'SET_USAGE.LIMIT_EXAMPLES' });

/** The last text is also used for all faster steps. */
const LAST_TEXT = 6;

/** Returns a limit with an example of what it is good for. Takes the limit's position on the slider. */
export const stepText = (position: number): string =>
  t(`STEP_${String(Math.min(position, LAST_TEXT))}`, {
    limit: formatTransferBits(TRAFFIC_SHAPING_LIMIT_VALUES[position]),
  });

/** What a category of applications is called in lists. */
export const categoryLabel = ({ displayName, name }: Layer7Group): string => I18n.t(displayName ?? name);
