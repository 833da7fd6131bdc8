import type { CableTestResult } from '@korrin/store/liveTools/formats';

type Pairs = Pick<CableTestResult, 'pair1' | 'pair2' | 'pair3' | 'pair4' | 'linkType'>;

/** Only a gigabit link needs all four pairs of wires. For slower links, the first two are enough. */
export const isCableGood = ({ pair1, pair2, pair3, pair4, linkType }: Pairs): boolean =>
  pair1 && pair2 && (linkType !== '1Gfdx' || (pair3 && pair4));
