/** The last cloud calls of a few kinds, for the data that a user sends to support. */
import { isPlainRecord } from '@korrin/domain/sameContent';
import { withoutQuery } from '@korrin/platform/crashReportLog';

const MAX_TRANSACTIONS = 50;

/** Request types of the calls that are kept; they send JSON bodies or none. */
export const TRANSACTIONS_TO_SAVE: readonly string[] = [
  'SSIDS_REQUEST',
  'SET_SSID_REQUEST',
  'DELETE_SSID_REQUEST',
  'INVENTORY_REMOVE_REQUEST',
  'UPDATE_DEVICE_REQUEST',
  'HBY_NODES_STATUS_REQUEST',
  'ONBAORDING_BATCH_CLAIM_REQUEST',
  'NETWORK_CLAIM_DEVICE_REQUEST',
  'SKELDRA_ACTIVITY_REQUEST',
  'SKELDRA_TOTAL_REQUESTS_REQUEST',
  'SKELDRA_HIGH_USAGE_IPS_REQUEST',
  'SKELDRA_TOP_DESTINATIONS_BY_IP_REQUEST',
  'SKELDRA_ACTIVITIES_FOR_IP_REQUEST',
  'GET_SKELDRA_STATUS_REQUEST',
  'SKELDRA_PROTECTION_GET_REQUEST',
  'LT_REQUEST',
];

export interface NetworkTransaction {
  endpoint: string;
  request: unknown;
  response: unknown;
}

/** Fields with secrets: headers, Wi-Fi passwords and their QR codes, and credentials for RADIUS servers, directories and VPNs. */
export const SECRETS = /^(psk|qrCode|headers)$|secret|password|passphrase|credentials/i;
/** A quick check whether a JSON text can contain a secret text under one of these names. `headers` is never a text. */
export const SECRETS_WITHIN = /"(psk|qrCode)":|secret|password|passphrase|credentials/i;

const parseBody = (body: unknown): unknown => {
  if (typeof body !== 'string') return undefined;
  try {
    return JSON.parse(body);
  } catch {
    return undefined;
  }
};

/** A copy without secrets, which lie at any depth. */
const scrub = (value: unknown): unknown => {
  if (Array.isArray(value)) return value.map(scrub);
  if (!isPlainRecord(value)) return value;
  return Object.fromEntries(
    Object.entries(value)
      .filter(([key]) => !SECRETS.test(key))
      .map(([key, item]) => [key, scrub(item)]),
  );
};

const scrubRequest = (request: object): unknown =>
  scrub('body' in request ? { ...request, body: parseBody(request.body) } : request);

let transactions: NetworkTransaction[] = [];

export const addNetworkTransaction = (endpoint: string, request: object = {}, response?: unknown): void => {
  const transaction = {
    endpoint: withoutQuery(endpoint),
    request: scrubRequest(request),
    response: scrub(response ?? {}),
  };
  transactions = [...transactions, transaction].slice(-MAX_TRANSACTIONS);
};

export const clearNetworkTransactions = (): void => {
  transactions = [];
};

/** Copies, oldest first. */
export const getNetworkTransactions = (): NetworkTransaction[] =>
  transactions.map(({ endpoint, request, response }) => ({
    endpoint,
    request: scrub(request),
    response: scrub(response),
  }));
