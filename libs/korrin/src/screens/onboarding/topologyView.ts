import type { LinkLayer } from './topology';

interface Layers {
  /** The ids of each layer, roots first. */
  hierarchy: readonly (readonly string[])[];
  /** For each layer, the nodes of the next layer that its nodes are connected to. */
  links: readonly LinkLayer[];
}

/** The nodes that the user sees. */
export interface TopologyView {
  /** The index of the shown node in each layer. */
  nodeIndexes: readonly number[];
  /** The deepest layer on show. */
  depth: number;
}

export const firstView = ({ hierarchy, links }: Layers): TopologyView => {
  const leaf = links.findIndex((layer, index) => !layer[hierarchy[index][0]]);
  return { nodeIndexes: hierarchy.map(() => 0), depth: leaf < 0 ? links.length : leaf };
};

/** Shows another node of a layer. The layers above and below follow, so that each shown node is connected to the next. */
export const turnLayer = (
  { hierarchy, links }: Layers,
  view: TopologyView,
  layer: number,
  page: number,
): TopologyView => {
  const nodeIndexes = [...view.nodeIndexes];
  nodeIndexes[layer] = page;
  const shown = (index: number) => hierarchy[index][nodeIndexes[index]];

  for (let child = layer; child > 0; child -= 1) {
    const above = links[child - 1];
    if (above[shown(child - 1)]?.includes(shown(child))) break;
    const parent = Object.keys(above).find((id) => above[id].includes(shown(child)));
    if (parent === undefined) break;
    nodeIndexes[child - 1] = hierarchy[child - 1].indexOf(parent);
  }

  let { depth } = view;
  for (let parent = layer; parent < links.length; parent += 1) {
    const children = links[parent][shown(parent)];
    depth = children ? parent + 1 : parent;
    if (!children || children.includes(shown(parent + 1))) break;
    nodeIndexes[parent + 1] = hierarchy[parent + 1].indexOf(children[0]);
  }
  return { nodeIndexes, depth };
};
