/*
 * Defines the shape of a device record for checks at run time and derives the static type from the
 * same schema, so the two cannot drift apart.
 */
import { z } from 'zod';

export const ProductTypeSchema = z
  .enum(['wireless', 'appliance', 'switch', 'camera', 'cellularGateway', 'sensor', 'orvanta'])
  .describe('ProductTypeSchema');

export const StatusSchema = z.enum(['online', 'offline', 'alerting', 'dormant']).describe('StatusSchema');

/**
 * Parsing returns a new object: a numeric `id` becomes a string, and fields not listed here are
 * dropped. `nullish` fields may be null or missing, `optional` ones only missing.
 */
export const DeviceSchema = z
  .object({
    id: z.union([z.string(), z.number()]).transform(String),
    name: z.string().nullish(),
    lat: z.number(),
    lng: z.number(),
    address: z.string(),
    notes: z.string().optional(),
    tags: z.array(z.string()),
    networkId: z.string(),
    serial: z.string(),
    model: z.string(),
    mac: z.string(),
    lanIp: z.string().nullish(),
    ip: z.string().nullish(),
    wan1Ip: z.string().nullish(),
    wan2Ip: z.string().nullish(),
    firmware: z.string(),
    productType: ProductTypeSchema.optional(),
    networkEid: z.string(),
    imei: z.number().optional(),
    is_gateway: z.boolean().optional(),
    status: StatusSchema.optional(),
  })
  .describe('DeviceSchema');

export const DevicesSchema = z.array(DeviceSchema).describe('DevicesSchema');

/**
 * The type after parsing, in which `id` is a string even if it arrived as a number.
 */
export type Device = z.infer<typeof DeviceSchema>;
