import type { ColorTokenName } from '@korrin/tokens/semanticColors';
import { chartColorTokens } from './lineChartOptions';

const graphColorTokens: readonly (ColorTokenName | undefined)[] = [...chartColorTokens, 'accent.k.base'];

/** Hands out the accent colours in turn. */
export const getIndexToGraphColorToken = (index: number): ColorTokenName =>
  graphColorTokens[index % graphColorTokens.length] ?? 'dormant.icon.base';
