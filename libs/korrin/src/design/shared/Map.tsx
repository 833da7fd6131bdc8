/*
 * Presets the shared map view with a style that follows the theme, a fixed shape and no tilt or
 * rotation, and carries the marker component along.
 */
import { Box } from '../Box';
import { useThemeMode } from '../legacyThemeHooks';
import { MapView, type MapViewProps, Marker } from './MapView';
import { darkMapStyle } from './mapStyle';

export interface MapProps extends MapViewProps {
  testID?: string;
}

/** The map of the newer screens, which can't be tilted or rotated. */
const FlatMap = ({ testID, ...map }: MapProps) => {
  const isDark = useThemeMode() === 'dark';
  // The caller's props are spread last, so they win over these presets; a `style` from the caller
  // replaces the aspect ratio.
  return (
    <Box testID={testID}>
      <MapView
        provider="google"
        customMapStyle={isDark ? darkMapStyle : undefined}
        style={{ aspectRatio: 1 / 0.6 }}
        pitchEnabled={false}
        rotateEnabled={false}
        moveOnMarkerPress={false}
        {...map}
      />
    </Box>
  );
};

const MapWithMarker = Object.assign(FlatMap, { Marker });

export { MapWithMarker as Map };
