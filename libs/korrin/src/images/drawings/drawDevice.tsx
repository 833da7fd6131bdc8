/*
 * Turns the data of a device into react-native-svg elements. Each view becomes an Svg with one
 * group, and each layer becomes a child whose element type depends on the properties the layer
 * has. Ids are joined from the device's key, the view and the layer's role, so devices shown
 * together need different keys.
 */
import type { ReactElement } from 'react';
import Svg, { G, Path, Polygon, Rect } from 'react-native-svg';
import type { Device, DeviceView } from './devices';
import { logoShapes } from './logo';
import { type DeviceColors, svgLayoutStyle } from './palette';
import type { Face } from './shapes';

/**
 * The corners [9, 0.25] and [81.5, 0.25] become "9,0.25 81.5,0.25".
 */
const pointsOf = (corners: Face) => corners.map((corner) => corner.join(',')).join(' ');

/**
 * The logo must be handled first, because it is the one kind of layer without a `fill` to look up.
 */
const drawLayer = (layer: DeviceView['layers'][number], group: string, colors: DeviceColors) => {
  const id = `${group}-${layer.role}`;
  if ('matrix' in layer) {
    return (
      <G key={id} id={id} focusable={false} transform={layer.matrix}>
        {logoShapes.map((shape) => (
          <Path key={shape} d={shape} fill={colors.logoFillColor} />
        ))}
      </G>
    );
  }
  const fill = colors[layer.fill];
  if ('path' in layer) return <Path key={id} id={id} d={layer.path} fill={fill} />;
  if ('corners' in layer) return <Polygon key={id} id={id} points={pointsOf(layer.corners)} fill={fill} />;
  // A single strip carries the id itself, while several strips share a group that carries it.
  if ('strips' in layer && layer.strips.length === 1) {
    return <Polygon key={id} id={id} points={pointsOf(layer.strips[0])} fill={fill} />;
  }
  return (
    <G key={id} id={id} focusable={false}>
      {'strips' in layer
        ? layer.strips.map((strip, i) => <Polygon key={i} points={pointsOf(strip)} fill={fill} />)
        : layer.blocks.map(([x, y, width, height], i) => (
            <Rect key={i} x={x} y={y} width={width} height={height} fill={fill} />
          ))}
    </G>
  );
};

/**
 * `drawDevice` adds a suffix to the test id only if there is one, so an undefined id stays
 * undefined here.
 */
const drawView = ({ viewBox, layers }: DeviceView, id: string, colors: DeviceColors, testID?: string) => (
  <Svg viewBox={viewBox} style={svgLayoutStyle} testID={testID} focusable={false}>
    <G id={id} focusable={false}>
      {layers.map((layer) => drawLayer(layer, id, colors))}
    </G>
  </Svg>
);

/**
 * These are finished elements, not components, so they are placed as they are and take no props.
 */
export interface DevicePictures {
  perspective: ReactElement;
  profile: ReactElement;
}

/** Creates the two pictures of a device, which are then reused wherever its model is shown. */
export const drawDevice = (
  device: Device,
  key: string,
  colors: DeviceColors,
  testID?: string,
): DevicePictures => ({
  perspective: drawView(device.perspective, `${key}-perspective`, colors, testID && `${testID}_PERSPECTIVE`),
  profile: drawView(device.profile, `${key}-profile`, colors, testID && `${testID}_PROFILE`),
});
