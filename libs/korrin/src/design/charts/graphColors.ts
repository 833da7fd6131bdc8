import type { ColorTokenName } from '@korrin/tokens/semanticColors';
import { chartColorTokens } from './lineChartOptions';

const graphColorTokens: readonly (ColorTokenName | undefined)[] = [...chartColorTokens, 'accent.k.base'];

/** Returns the accent colour for an index. After the last colour, the first is used again. */
export const getIndexToGraphColorToken = (index: number): ColorTokenName =>
  graphColorTokens[index % graphColorTokens.length] ?? 'dormant.icon.base';
