import { ViewPager } from '@korrin/components/ViewPager';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import TopologyNodeCard from './TopologyNodeCard';
import type { FormattedTopology, LinkLayer } from './topology';

interface TopologyLayerProps extends Pick<FormattedTopology, 'nodes' | 'portMappings'> {
  layer: readonly string[];
  layerIndex: number;
  /** For each node, the nodes of the next layer that it's connected to. */
  links?: LinkLayer;
  /** The index of the shown node in `layer`. */
  nodeIndex: number;
  onPageSelected: (layerIndex: number, page: number) => void;
  testID?: string;
}

const Line = ({ isDrawn, isUpright }: { isDrawn: boolean; isUpright?: boolean }) => {
  const { color } = useThemeColors().status.online;
  const size = isUpright ? styles.upright : styles.level;
  return <View style={styles.gap}>{isDrawn && <View style={[size, { backgroundColor: color }]} />}</View>;
};

/** A layer of the topology: the nodes at the same distance from the roots. One of them is shown at a time. */
const TopologyLayer = ({
  layer,
  layerIndex,
  links,
  nodeIndex,
  nodes,
  portMappings,
  onPageSelected,
  testID,
}: TopologyLayerProps) => {
  const pager = useRef<ViewPager>(null);
  const shown = useRef(0);
  // A pager always opens on its first page, even if another one was shown before it was unmounted.
  useEffect(() => {
    if (shown.current === nodeIndex) return;
    shown.current = nodeIndex;
    pager.current?.setPage(nodeIndex);
  }, [nodeIndex]);
  return (
    <View style={styles.fill} testID={testID}>
      <ViewPager
        ref={pager}
        showArrowsInBrowser
        style={styles.fill}
        onPageSelected={({ nativeEvent: { position } }) => {
          shown.current = position;
          onPageSelected(layerIndex, position);
        }}
      >
        {layer.map((id, index) => (
          // If two cables connect the same devices, the second device is listed twice. Its id alone would not be unique.
          <View key={`${index} ${id}`} style={styles.page} testID={`SCREEN_CARD_${id}`}>
            <Line isUpright isDrawn={layerIndex > 0} />
            <View style={styles.row}>
              <Line isDrawn={index > 0} />
              {nodes[id] && <TopologyNodeCard node={nodes[id]} portMappings={portMappings} />}
              <Line isDrawn={index < layer.length - 1} />
            </View>
            <Line isUpright isDrawn={Boolean(links?.[id])} />
          </View>
        ))}
      </ViewPager>
    </View>
  );
};

const styles = StyleSheet.create({
  fill: { flex: 1 },
  page: { flex: 1, alignItems: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', alignSelf: 'stretch' },
  gap: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  upright: { flex: 1, width: SPACING.tiny },
  level: { alignSelf: 'stretch', height: SPACING.tiny },
});

export default TopologyLayer;
