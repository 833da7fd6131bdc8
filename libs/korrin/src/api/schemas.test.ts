/*
 * Checks the edge cases of the shared zod schemas, such as defaults, null and partial objects, and
 * how normalizr merges and names entities with the app's `Schemas`. Each test uses literal data
 * and needs no setup, so the order doesn't matter.
 */
import { normalize } from 'normalizr';
import { expect, test } from 'vitest';
import { Schemas } from './entities';
import {
  constructZodUnionFromArray,
  NewLoginSecuritySchema,
  PortVlanSchema,
  preprocessedDate,
} from './schemas';

test('a union takes its texts alone, and needs two', () => {
  const schema = constructZodUnionFromArray(['captcha', 'one_time_password']);
  expect(schema.safeParse('captcha').success).toBe(true);
  expect(schema.safeParse('sms').success).toBe(false);
  // The error comes when the schema is built, before any value is parsed.
  expect(() => constructZodUnionFromArray(['captcha'])).toThrow('the minimum length is 2');
});

test('times are read from texts only', () => {
  const date = new Date(0);
  expect(preprocessedDate().parse('1970-01-01T00:00:00Z')).toEqual(date);
  expect(preprocessedDate().parse(date)).toEqual(date);
  // The number reaches `z.date()` unconverted and is refused. Had it been converted, 0 would pass
  // as the start of 1970.
  expect(preprocessedDate().safeParse(0).success).toBe(false);
});

test('a port without a VLAN is in the first', () => {
  const port = { type: 'access', allowedVlans: 'all', voiceVlan: null };
  expect(PortVlanSchema.parse(port).vlan).toBe(1);
  // The default replaces only a missing value. Null is a valid value of its own and stays.
  expect(PortVlanSchema.parse({ ...port, vlan: null }).vlan).toBeNull();
  expect(PortVlanSchema.safeParse({ ...port, type: 'other' }).success).toBe(false);
});

test('a partial update of the login security needs one field', () => {
  expect(NewLoginSecuritySchema.safeParse({ enforceTwoFactorAuth: true }).success).toBe(true);
  const apiAuthentication = { ipRestrictionsForKeys: { enabled: true } };
  // `ranges` is missing here, and the nested object is still checked in full.
  expect(NewLoginSecuritySchema.safeParse({ apiAuthentication }).success).toBe(false);
});

test('entities of one id are merged', () => {
  const nodes = [
    { serial: 'A', name: 'old', mac: 'm' },
    { serial: 'A', name: 'new' },
  ];
  // The later entry overwrites `name`, while `mac` survives from the first. The result keeps both
  // references.
  expect(normalize(nodes, Schemas.NODE_ARRAY)).toEqual({
    entities: { nodes: { A: { serial: 'A', name: 'new', mac: 'm' } } },
    result: ['A', 'A'],
  });
});

test('health entries get their ids from their maps', () => {
  // Both maps use the key 12, so only the prefixes "L_" and "N_" tell the ids apart.
  const health = { locale: { 12: { up: 1 } }, network: { 12: { up: 2 } } };
  expect(normalize(health, Schemas.NETWORK_HEALTH_ARRAY)).toEqual({
    entities: { localeHealth: { L_12: { up: 1 } }, networkHealth: { N_12: { up: 2 } } },
    result: { locale: { 12: 'L_12' }, network: { 12: 'N_12' } },
  });
});
