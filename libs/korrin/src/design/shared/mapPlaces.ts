import type { MapStyleRule } from './mapStyle';

export interface Coordinate {
  latitude: number;
  longitude: number;
}

export interface Region extends Coordinate {
  latitudeDelta: number;
  longitudeDelta: number;
}

interface Size {
  width: number;
  height: number;
}

const TILE = 256;
const GREATEST_ZOOM = 20;

/** Returns the position of a coordinate on the map of the world, with x and y from 0 to 1. */
const onWorld = ({ latitude, longitude }: Coordinate): { x: number; y: number } => {
  const sine = Math.min(Math.max(Math.sin((latitude * Math.PI) / 180), -0.9999), 0.9999);
  return { x: longitude / 360 + 0.5, y: 0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI) };
};

/** Returns the highest zoom level at which the whole region is visible. */
export const zoomFor = ({ latitudeDelta, longitudeDelta, ...center }: Region, { width, height }: Size) => {
  const north = onWorld({ ...center, latitude: center.latitude + latitudeDelta / 2 }).y;
  const south = onWorld({ ...center, latitude: center.latitude - latitudeDelta / 2 }).y;
  const scale = Math.min((width * 360) / longitudeDelta, height / (south - north)) / TILE;
  return Math.min(Math.max(Math.floor(Math.log2(scale)), 0), GREATEST_ZOOM);
};

/** Returns the position of a coordinate in the picture of a region. */
export const placeOn = (region: Region, size: Size, coordinate: Coordinate): { x: number; y: number } => {
  const world = TILE * 2 ** zoomFor(region, size);
  const center = onWorld(region);
  const { x, y } = onWorld(coordinate);
  return { x: size.width / 2 + (x - center.x) * world, y: size.height / 2 + (y - center.y) * world };
};

/** The largest picture that the map provider sends. A larger map gets one of a lower zoom level, enlarged. */
const LARGEST_PICTURE = 640;

const styleText = ({ featureType = 'all', elementType, stylers }: MapStyleRule): string =>
  [`feature:${featureType}`, `element:${elementType}`, `color:${stylers[0].color.replace('#', '0x')}`].join(
    '|',
  );

/** Returns the URL of the map provider's picture of a region. */
export const mapPictureUrl = (
  region: Region,
  size: Size,
  style: readonly MapStyleRule[],
  key: string,
): string => {
  const steps = Math.max(Math.ceil(Math.log2(Math.max(size.width, size.height) / LARGEST_PICTURE)), 0);
  const [width, height] = [size.width, size.height].map((length) => Math.round(length / 2 ** steps));
  const query = new URLSearchParams({
    center: `${region.latitude},${region.longitude}`,
    zoom: `${zoomFor(region, size) - steps}`,
    size: `${width}x${height}`,
    scale: '2',
    key,
  });
  for (const rule of style) query.append('style', styleText(rule));
  return `https://maps.googleapis.com/maps/api/staticmap?${query}`;
};
