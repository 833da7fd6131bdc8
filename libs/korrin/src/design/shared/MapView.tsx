/*
 * Draws a still map in layers: a sketch of streets at the bottom, the provider's picture over it
 * when a map key is set, and the markers on top. The view measures itself first, then derives from
 * its size and the region one function that turns coordinates into pixels. The streets get this
 * function as a prop and the markers through a context, so both agree on where a place is.
 */
import { settings } from '@korrin/platform/settings';
import { DesignTokens } from '@korrin/tokens/designTokens';
import { createContext, type ReactNode, useContext, useState } from 'react';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { type Coordinate, mapPictureUrl, placeOn, type Region } from './mapPlaces';
import type { MapStyleRule } from './mapStyle';

export interface MapViewProps {
  region?: Region;
  initialRegion?: Region;
  provider?: 'google';
  customMapStyle?: readonly MapStyleRule[];
  pitchEnabled?: boolean;
  rotateEnabled?: boolean;
  scrollEnabled?: boolean;
  zoomEnabled?: boolean;
  moveOnMarkerPress?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Markers. */
  children?: ReactNode;
}

type Place = (coordinate: Coordinate) => { x: number; y: number };

/**
 * Null outside a map, where a marker draws nothing.
 */
const PlaceContext = createContext<Place | null>(null);

/**
 * The same size as the view box of the drawing below, so the path isn't scaled.
 */
const PIN = { width: 28, height: 36 };

export const Marker = ({ coordinate }: { coordinate: Coordinate }) => {
  const place = useContext(PlaceContext);
  if (!place) return null;
  const { x, y } = place(coordinate);
  // The tip of the pin marks the place, not its centre: for x 100 and y 80 the box starts at left
  // 86 and top 44, and its bottom edge is at 80.
  return (
    <View style={{ position: 'absolute', left: x - PIN.width / 2, top: y - PIN.height }}>
      <Svg width={PIN.width} height={PIN.height} viewBox="0 0 28 36">
        <Path
          d="M14 35C8 27 2 21 2 14a12 12 0 0 1 24 0c0 7-6 13-12 21Z"
          fill={DesignTokens.ColorStatusNegative}
          stroke={DesignTokens.ColorWhite}
          strokeWidth={2}
        />
        <Circle cx={14} cy={14} r={4.5} fill={DesignTokens.ColorWhite} />
      </Svg>
    </View>
  );
};

/**
 * The distance between two parallel streets, in pixels.
 */
const STREETS = 48;

/**
 * A rule without a feature type applies to the whole map, so passing undefined finds the
 * background colour. The first match wins.
 */
const colorIn = (style: readonly MapStyleRule[], feature: string | undefined): string | undefined =>
  style.find(({ featureType, elementType }) => featureType === feature && elementType === 'geometry')
    ?.stylers[0].color;

/** A drawing of streets for when the real map isn't available. It moves with the region. */
const Streets = ({ width, height, place, style }: StreetsProps) => {
  const origin = place({ latitude: 0, longitude: 0 });
  // The double remainder keeps the offset from 0 to below 48 even for a negative `from`: -10
  // becomes 38, and the lines run at 14, 62, 110 and so on.
  const lines = (length: number, from: number, draw: (at: number) => string) =>
    Array.from({ length: Math.ceil(length / STREETS) + 1 }, (_, index) =>
      draw((((from % STREETS) + STREETS) % STREETS) + (index - 1) * STREETS + STREETS / 2),
    ).join('');
  return (
    <Svg width={width} height={height} style={StyleSheet.absoluteFill}>
      <Path
        d={`${lines(width + STREETS, origin.x, (x) => `M${x - 10} 0l20 ${height}`)}${lines(
          height + STREETS,
          origin.y,
          (y) => `M0 ${y + 8}L${width} ${y - 8}`,
        )}`}
        stroke={colorIn(style, 'road') ?? '#ffffff'}
        strokeWidth={5}
      />
    </Svg>
  );
};

interface StreetsProps {
  width: number;
  height: number;
  place: Place;
  style: readonly MapStyleRule[];
}

/** A still picture of a region with markers on it. */
export const MapView = ({ region, initialRegion, customMapStyle = [], style, children }: MapViewProps) => {
  const [size, setSize] = useState({ width: 0, height: 0 });
  // Nothing remembers the first region, so without `region` a changed `initialRegion` moves the
  // map too.
  const shown = region ?? initialRegion;
  // Null until the first layout, and then just the background colour is drawn.
  const place: Place | null =
    shown && size.width > 0 && size.height > 0 ? (coordinate) => placeOn(shown, size, coordinate) : null;
  return (
    <View
      onLayout={({ nativeEvent: { layout } }) => setSize({ width: layout.width, height: layout.height })}
      style={[
        { overflow: 'hidden', backgroundColor: colorIn(customMapStyle, undefined) ?? '#e6ebe4' },
        style,
      ]}
    >
      {shown && place && (
        <PlaceContext value={place}>
          <Streets {...size} place={place} style={customMapStyle} />
          {settings.mapKey ? (
            <Image
              source={{ uri: mapPictureUrl(shown, size, customMapStyle, settings.mapKey) }}
              style={StyleSheet.absoluteFill}
            />
          ) : null}
          {children}
        </PlaceContext>
      )}
    </View>
  );
};
