/*
 * Loads the topology of the current network and shows it as a vertical pager of layers, each of
 * which pages through its own nodes. `getNodeHierarchyByLinks` turns the links and roots into
 * lists of node ids, one list for each layer. `TopologyLayers` holds the view: how deep it goes
 * and which node each layer shows. A page turn comes up through `onPageSelected`, `turnLayer`
 * computes the next view from it, and the new indexes go back down to the layers.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { NextStepsMessage } from '@korrin/components/NextStepsMessage';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { ViewPager } from '@korrin/components/ViewPager';
import { Waiting } from '@korrin/components/Waiting';
import { showAlert } from '@korrin/domain/dialogs';
import { errorMessageParser } from '@korrin/domain/failures';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import TopologyLayer from './TopologyLayer';
import { type FormattedTopology, getNodeHierarchyByLinks } from './topology';
import { firstView, turnLayer } from './topologyView';
import { useFormattedTopology } from './useFormattedTopology';

interface TopologyLayersProps {
  topology: FormattedTopology;
  hierarchy: string[][];
}

const TopologyLayers = ({ topology, hierarchy }: TopologyLayersProps) => {
  const { links, nodes, portMappings } = topology;
  const layers = { hierarchy, links };
  // The first view is computed on mount alone. Another hierarchy needs a new instance, because the
  // old indexes may not fit its layers.
  const [view, setView] = useState(() => firstView(layers));
  // A layer can report a page that the view already has, for instance after `setPage` was called
  // to follow the view. Returning the same object then makes React keep the state, and `turnLayer`
  // isn't run for a turn that changes nothing. The updater form lets several reports in one batch
  // build on each other.
  const turn = (layer: number, page: number) =>
    setView((before) =>
      before.nodeIndexes[layer] === page ? before : turnLayer(layers, before, layer, page),
    );
  // `depth` is the index of the deepest visible layer, hence the `+ 1`: a depth of 2 shows the
  // layers 0, 1 and 2.
  return (
    <ViewPager showArrowsInBrowser passOrientation="vertical" style={styles.fill}>
      {hierarchy.slice(0, view.depth + 1).map((layer, index) => (
        <View key={index} style={styles.fill} testID={`LAYER.VIEW - ${index}`}>
          <TopologyLayer
            layer={layer}
            layerIndex={index}
            links={links[index]}
            nodeIndex={view.nodeIndexes[index]}
            nodes={nodes}
            portMappings={portMappings}
            onPageSelected={turn}
            testID={`LAYER - ${index}`}
          />
        </View>
      ))}
    </ViewPager>
  );
};

/** How the site's devices are cabled, from the gateway outwards. */
const TopologyScreen = () => {
  useCloseButton({ side: 'headerLeft' });
  const reading = useFormattedTopology(
    { networkId: useCurrentNetworkId() },
    { onError: (error) => void showAlert(I18n.t('ERROR'), errorMessageParser(error)) },
  );
  const { data: topology, refetch } = reading;
  // `addListener` returns the function that unsubscribes, and the effect passes it on to React as
  // its cleanup.
  const navigation = useNavigation();
  // The user can rename or delete a device on the screen that a card opens. So load the topology again when the user returns.
  useEffect(() => navigation.addListener('focus', () => void refetch()), [navigation, refetch]);
  const hierarchy = getNodeHierarchyByLinks(topology?.links, topology?.rootIds);
  // The missing topology is checked first, since the hierarchy says nothing about the site until
  // the data is there. After a reload with equal layers, the JSON text and so the `key` stay the
  // same, and the user keeps the shown nodes.
  const content = () => {
    if (!topology) return <Waiting reading={reading} />;
    if (hierarchy.length === 0) return <NextStepsMessage message={I18n.t('TOPOLOGY.NO_DATA')} />;
    // When the layers change, the `key` resets which nodes are shown.
    return <TopologyLayers key={JSON.stringify(hierarchy)} topology={topology} hierarchy={hierarchy} />;
  };
  return <FullScreenContainerView testID="TOPOLOGY_SCREEN">{content()}</FullScreenContainerView>;
};

const styles = StyleSheet.create({ fill: { flex: 1 } });

export default TopologyScreen;
