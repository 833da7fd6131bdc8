/*
 * Checks the map arithmetic: where coordinates land in a picture, how the zoom is limited and what
 * the picture's URL asks for.
 */
import { expect, it } from 'vitest';
import { mapPictureUrl, placeOn, zoomFor } from './mapPlaces';
import { darkMapStyle } from './mapStyle';

const region = { latitude: 37.7749, longitude: -122.4194, latitudeDelta: 0.0922, longitudeDelta: 0.0421 };
const size = { width: 375, height: 225 };

it('keeps the whole region in sight, with its centre in the middle', () => {
  const { latitude, longitude, latitudeDelta, longitudeDelta } = region;
  expect(placeOn(region, size, region)).toEqual({ x: 187.5, y: 112.5 });
  const corner = placeOn(region, size, {
    latitude: latitude + latitudeDelta / 2,
    longitude: longitude - longitudeDelta / 2,
  });
  expect(corner.x).toBeGreaterThan(0);
  expect(corner.y).toBeGreaterThan(0);
  // One zoom level doubles the scale, so the best level fills over half of the height and puts the
  // corner in the top quarter.
  expect(corner.y).toBeLessThan(size.height / 4);
  // A region without extent gives an infinite scale, so the upper limit applies.
  expect(zoomFor({ ...region, latitudeDelta: 0, longitudeDelta: 0 }, size)).toBe(20);
});

it('asks the provider for the same picture', () => {
  const url = new URL(mapPictureUrl(region, size, darkMapStyle, 'KEY'));
  expect(url.searchParams.get('center')).toBe('37.7749,-122.4194');
  expect(url.searchParams.get('size')).toBe('375x225');
  expect(url.searchParams.getAll('style')[0]).toBe('feature:all|element:geometry|color:0x242f3e');
  // 1280 is twice the largest side of 640, so the size is halved and the zoom drops by one.
  const { searchParams: wide } = new URL(mapPictureUrl(region, { width: 1280, height: 768 }, [], 'KEY'));
  expect(wide.get('size')).toBe('640x384');
  expect(Number(wide.get('zoom'))).toBe(zoomFor(region, { width: 1280, height: 768 }) - 1);
});
