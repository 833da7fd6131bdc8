/*
 * Shows a signal level twice: as a translated word in a coloured tag, and as five bars. The bars
 * are hidden from screen readers, since the word already tells the level.
 */
import { makeTranslator } from '@korrin/i18n/scoped';
import { Box } from '../Box';
import { Tag, type TagProps } from '../Tag';

const t = makeTranslator({ scope: 'CELLULAR_GATEWAY_UPLINK' });

/**
 * The lookup can return `undefined`, which the type states so that callers need a fallback.
 */
const levels: Readonly<Record<number, { status: TagProps['status']; text: string } | undefined>> = {
  1: { status: 'negative', text: 'STATUS_POOR' },
  2: { status: 'warning', text: 'STATUS_OK' },
  3: { status: 'positive', text: 'STATUS_GOOD' },
  4: { status: 'positive', text: 'STATUS_GREAT' },
  5: { status: 'positive', text: 'STATUS_EXCELLENT' },
};
const noSignal = { status: 'inactive', text: 'STATUS_NO_SIGNAL' } as const;

/** How strong a signal is, as a word and as bars. */
export const SignalBars = ({ bars = 0 }: { bars?: number }) => {
  // A level without an entry, such as 0, falls back to `noSignal`. For 3, the bars are 4, 8, 12, 1
  // and 1 high; the fifth can reach 20, the height of the row.
  const { status, text } = levels[bars] ?? noSignal;
  return (
    <Box flexDirection="row" alignItems="flex-end" gap="xs">
      <Tag type="status" status={status}>
        {t(text)}
      </Tag>
      <Box flexDirection="row" alignItems="flex-end" height={20} marginBottom="2xs" gap="2xs" aria-hidden>
        {[1, 2, 3, 4, 5].map((bar) => (
          <Box
            key={bar}
            width={5}
            height={bar <= bars ? 4 * bar : 1}
            backgroundColor="default.bg.strong.base"
          />
        ))}
      </Box>
    </Box>
  );
};
