/*
 * Checks which node of each layer is on show after a series of swipes. All cases share one
 * network, and `after` applies the swipes one by one, starting from the first view.
 */
import { expect, it } from 'vitest';
import { getNodeHierarchyByLinks, type LinkLayer } from './topology';
import { firstView, turnLayer } from './topologyView';

/**
 * The hierarchy that follows from this is [G, R], [S1, S2, P], [A1, A2, A3], [M]. R and P lead to
 * nothing.
 */
const links: LinkLayer[] = [{ G: ['S1', 'S2', 'P'] }, { S1: ['A1', 'A2'], S2: ['A3'] }, { A3: ['M'] }];
const layers = { links, hierarchy: getNodeHierarchyByLinks(links, ['G', 'R']) };

/** Returns the shown nodes after the user has swiped to other nodes in some layers. */
const after = (...turns: [layer: number, node: string][]): string[] => {
  const view = turns.reduce(
    (before, [layer, node]) => turnLayer(layers, before, layer, layers.hierarchy[layer].indexOf(node)),
    firstView(layers),
  );
  // `nodeIndexes` also has entries for hidden layers, so the list is cut after `depth`.
  return view.nodeIndexes.slice(0, view.depth + 1).map((index, layer) => layers.hierarchy[layer][index]);
};

it.each<[string, [number, string][], string[]]>([
  ['begins with the first of each layer', [], ['G', 'S1', 'A1']],
  ['stays with a parent that has both', [[2, 'A2']], ['G', 'S1', 'A2']],
  ['takes the layers below along', [[1, 'S2']], ['G', 'S2', 'A3', 'M']],
  [
    'takes the layers above along',
    [
      [1, 'S2'],
      [2, 'A1'],
    ],
    ['G', 'S1', 'A1'],
  ],
  ['hides what nothing leads to', [[1, 'P']], ['G', 'P']],
  [
    'shows it again',
    [
      [1, 'P'],
      [1, 'S1'],
    ],
    ['G', 'S1', 'A1'],
  ],
  ['hides all below a root alone', [[0, 'R']], ['R']],
])('%s', (_, turns, shown) => {
  expect(after(...turns)).toEqual(shown);
});
