/*
 * Reads and changes the settings of one sensor, and lists the automations of a network and
 * triggers a test of one of them. Each part follows the same path: an address template is filled
 * from the variables, request is given a schema for the answer, and a hook wraps the call. The
 * template also serves as the base key of the query or mutation. Reading and updating settings
 * share one cache entry per serial, which the update writes to directly. Testing an automation
 * leaves the cached list alone.
 */
import { useMutation, useQueryClient } from '@tanstack/react-query';
import { z } from 'zod';
import { createMutation } from '../mutations';
import { createQuery } from '../queries';
import { request } from '../request';
import { buildUrl, type MaybeId } from '../urls';

// Settings of a sensor

const sensorSettingsUrl = '/api/v1/devices/{serial}/sensor/settings';

export const LEDBrightnessSchema = z.enum(['high', 'low', 'medium', 'off']);

/** The metrics that the light of a sensor can show. */
export const DreskaMetrics = [
  'co2',
  'humidity',
  'indoorAirQuality',
  'noise',
  'pm25',
  'temperature',
  'tvoc',
] as const;

/**
 * Built from the list above, so a metric added there is accepted here as well.
 */
export const DreskaMetricSchema = z.enum(DreskaMetrics);

/**
 * A setting may be absent or null, and the two differ: partial() allows the first and nullable()
 * the second. An empty object is therefore valid, and readers must handle both cases for each
 * field.
 */
export const SensorSettingsSchema = z
  .object({
    batteryLedTimeout: z.number().nullable(),
    batteryLowThreshold: z.number().nullable(),
    bleAdvIdleTimeout: z.number().nullable(),
    bleAdvInterval: z.number().nullable(),
    bleAdvPower: z.number().nullable(),
    bleConnPower: z.number().nullable(),
    bleInactivityTimeout: z.number().nullable(),
    bleMtuSize: z.number().nullable(),
    debugMode: z.boolean().nullable(),
    logLevel: z.string().nullable(),
    transmissionInterval: z.number().nullable(),
    watchdogTimeout: z.number().nullable(),
    si7210YnThreshold: z.number().nullable(),
    si7210YnTamperThreshold: z.number().nullable(),
    hdc2010SampleRate: z.number().nullable(),
    ds18b20SamplePeriod: z.number().nullable(),
    fastSampleMode: z.boolean().nullable(),
    ledIndicatorBrightness: LEDBrightnessSchema.nullable(),
    ledIndicatorMetric: DreskaMetricSchema.nullable(),
    autoReleaseTimeout: z.number().nullable(),
    blinkOffDuration: z.number().nullable(),
    morvixBlinkRepeats: z.number().nullable(),
    morvixLongLedDuration: z.number().nullable(),
    morvixShortLedDuration: z.number().nullable(),
    longPressTimeout: z.number().nullable(),
  })
  .partial()
  .describe('SensorSettingsSchema');
export type SensorSettings = z.output<typeof SensorSettingsSchema>;

const fetchSensorSettings = (variables: { serial: MaybeId }) =>
  request(SensorSettingsSchema, 'GET', buildUrl(sensorSettingsUrl, variables));

/**
 * JSON.stringify leaves out undefined settings but writes null ones, so a caller can send just the
 * fields to change, as in { ledIndicatorBrightness: "low" }.
 */
const updateSensorSettings = (variables: { serial: string; sensorSettings: SensorSettings }) =>
  request(SensorSettingsSchema, 'PUT', buildUrl(sensorSettingsUrl, variables), {
    body: JSON.stringify(variables.sensorSettings),
  });

/**
 * Repeats every five seconds while a component uses it. A poll can thus easily be under way when
 * the settings are changed, which the update below has to deal with.
 */
export const useAvailableSensorSettings = createQuery({
  baseQueryKey: sensorSettingsUrl,
  queryFn: fetchSensorSettings,
  refetchInterval: 5000,
});

/** Shows the new settings at once, without waiting for the next fetch. */
export const useUpdateSensorSettings = () => {
  const client = useQueryClient();
  // With networkMode "always" the update is tried even when the browser counts as offline, instead
  // of being paused until the connection returns.
  return useMutation({
    networkMode: 'always',
    mutationFn: updateSensorSettings,
    // The settings are those the server answered with, not those that were sent. The mutation
    // waits for this function, so the cache is up to date once mutateAsync resolves.
    onSuccess: async (settings, { serial }) => {
      // Taken from the reading hook itself, so the write lands in the entry that the hook shows.
      const queryKey = useAvailableSensorSettings.queryKey({ serial });
      // A fetch that began before the change would bring the old settings back.
      await client.cancelQueries({ queryKey });
      // Must come after the cancellation, or a running fetch could still overwrite it. Nothing is
      // invalidated: the next poll fetches the settings again anyway.
      client.setQueryData(queryKey, settings);
    },
  });
};

// Automations: what happens when a sensor notices something

const automationsUrl = '/api/v1/networks/{networkId}/sensor/automations';
const testAutomationUrl = '/api/v1/networks/{networkId}/sensor/automations/{automationId}/test';

/**
 * All three fields are required, so a condition on a metric without a button press doesn't match.
 */
const ConditionSchema = z
  .object({
    metric: z.string(),
    button: z.object({ pressType: z.enum(['short', 'long']) }),
    serials: z.array(z.string()),
  })
  .describe('Condition');

const WebhookSchema = z.object({ id: z.string(), message: z.string().nullish() }).describe('Webhook');

/**
 * The webhook isn't tied to the kind of target: the schema accepts "webhook" without its details,
 * so readers must check for them.
 */
const TargetSchema = z
  .object({
    target: z.enum(['notification', 'camera', 'ssid', 'switchport', 'webhook', 'snapshot']).nullish(),
    webhook: WebhookSchema.nullish(),
  })
  .describe('Target');

/**
 * icon and enabled may be null but have to be present. Entries of targets can themselves be null
 * or undefined and need a check before use.
 */
export const AutomationSchema = z
  .object({
    id: z.string(),
    name: z.string(),
    icon: z.string().nullable(),
    enabled: z.boolean().nullable(),
    conditions: z.array(ConditionSchema),
    targets: z.array(TargetSchema.nullish()),
  })
  .describe('AutomationSchema');

export const AutomationsSchema = z.array(AutomationSchema).describe('AutomationsSchema');

export const responseSchema = z.object({ success: z.boolean() });

export const fetchAutomations = (variables: { networkId: string }) =>
  request(AutomationsSchema, 'GET', buildUrl(automationsUrl, variables));

/**
 * Sends no body: both ids are in the address.
 */
export const postTestAutomation = (variables: { networkId: string; automationId: string }) =>
  request(responseSchema, 'POST', buildUrl(testAutomationUrl, variables));

/**
 * Names networkId as required, matching the plain string that fetchAutomations takes. The settings
 * query above accepts a missing serial and names none.
 */
export const useAutomations = createQuery({
  baseQueryKey: automationsUrl,
  queryFn: fetchAutomations,
  requiredVariables: ['networkId'],
});

export const useTestAutomation = createMutation({
  baseMutationKey: testAutomationUrl,
  mutationFn: postTestAutomation,
});
