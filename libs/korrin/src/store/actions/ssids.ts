/*
 * Reads and changes the SSIDs of a network through the cloud's API and keeps the store's lists in
 * step. An SSID's number is both the last part of its URL and its index in the list of its
 * network, so the order of that list matters. Creating, changing and deleting wait for the cloud's
 * answer and then write that answer into the held list. The settings of a single SSID (firewall,
 * traffic shaping, schedule, splash page) share one helper, which builds the URL and labels the
 * request with the network and the number.
 */
import { Schemas } from '@korrin/api/entities';
import { Accept, ContentType } from '@korrin/api/headers';
import { refuseFreeSlot } from '@korrin/api/resources/ssids';
import { isUnconfiguredSSID } from '@korrin/domain/ssidHelpers';
import type { SSIDSchedule } from '@korrin/domain/ssidSchedules';
import { I18n } from '@korrin/i18n/translator';
import { filePart } from '@korrin/platform/uploads';
import { ActionTypes, type RequestFamily } from '../actionTypes';
import type { AppThunk } from '../hooks';
import type {
  L7FirewallRule,
  SplashSettings,
  SplashSettingsChanges,
  Ssid,
  TrafficShapingRule,
} from '../records';
import { listIn } from '../reducerHelpers';
import { networkTypesSelector, ssidsForCurrentNetwork } from '../selectors/organizations';
import { currentNetworkState, ssidsState } from '../selectors/root';
import { inCurrentNetwork, path, request, requestWithToken } from './cloudRequest';

type NetworkId = string | null | undefined;
type SsidNumber = number | null | undefined;

/**
 * For a network `N_1` this gives `/api/v1/networks/N_1/wireless/ssids`, and `ssidPath` with number
 * 3 adds `/3`.
 */
const listPath = (networkId: NetworkId) => path`/api/v1/networks/${networkId}/wireless/ssids`;
const ssidPath = (networkId: NetworkId, ssidNumber: number) => listPath(networkId) + path`/${ssidNumber}`;

export const getSsids = (networkId: string) =>
  request('SSIDS', 'GET', listPath(networkId), {
    schema: Schemas.SSIDS,
    // The answer is a plain list, so the network's ID is put beside it to tell whose list it is.
    callback: (ssids: Ssid[]) => ({ networkId, wireless: listIn(ssids) }),
  });

/** Fetches the SSIDs of the current network's access points and of its gateway. */
export const getAllSsidsForCurrentNetwork = (): AppThunk<Promise<object>> => async (dispatch, getState) => {
  // Despite their names, these two hold the IDs of the network's parts and not booleans. They go
  // into the URL and become the keys of the result.
  const { hasWireless, hasWired } = networkTypesSelector(getState());
  // A part that is absent yields an empty array, which `flatMap` drops, so a network with access
  // points alone sends one request. If either request fails, the whole call rejects and neither
  // list reaches the action below.
  const answers = await Promise.all(
    [hasWireless, hasWired].flatMap((partId) =>
      partId
        ? dispatch(
            request<Record<string, Ssid[]>>('SSIDS', 'GET', listPath(partId), {
              meta: { shouldReduxIgnoreResponse: true },
              callback: (ssids: Ssid[]) => ({ [partId]: ssids }),
            }),
          )
        : [],
    ),
  );
  // Each answer is an object with one key, so `{ a: [...] }` and `{ b: [...] }` become `{ a:
  // [...], b: [...] }`. With no parts at all, the result is `{}`.
  const response = Object.assign({}, ...answers.map((answer) => answer.response));
  return dispatch({ type: ActionTypes.SSIDS_SUCCESS, response });
};

/**
 * `ssids` is the complete new list of the network, not just the changed entry.
 */
interface SsidListAction {
  type: string;
  networkId: string;
  ssids: Ssid[];
}

/** Changes one SSID in the store's list for its network. The user may have switched to another network meanwhile. */
const setHeldSsid =
  (networkId: string, slot: number, change: (held: Ssid | undefined) => Ssid): AppThunk<SsidListAction> =>
  (dispatch, getState) => {
    const held = ssidsState(getState())[networkId]?.wireless ?? [];
    // Builds a new array, because the state of the store must not be changed in place. With `[a,
    // b, c]` and slot 1, the result is `[a, change(b), c]`. `change` gets undefined if the list
    // has no entry at that index.
    const ssids = [...held.slice(0, slot), change(held[slot]), ...held.slice(slot + 1)];
    return dispatch({ type: ActionTypes.SET_REDUX_SSIDS, networkId, ssids });
  };

/** For some fields, the cloud also accepts a string, but it always returns the field's own type. */
type SsidChanges = Omit<Partial<Ssid>, 'defaultVlanId' | 'c2cEnabled' | 'splashPage'> & {
  /**
   * Required even in a partial change, because it selects the URL and the list entry.
   */
  number: number;
  defaultVlanId?: number | string;
  c2cEnabled?: boolean | 'true' | 'false';
  splashPage?: Ssid['splashPage'] | 'none';
};

/** Changes the given fields of an SSID. In a free slot (an unused number), that creates a Wi-Fi network, so it needs a name. */
export const setSsid =
  (networkId: string, ssid: SsidChanges): AppThunk<Promise<SsidListAction>> =>
  async (dispatch) => {
    const place = ssidPath(networkId, ssid.number);
    // A change with a name may fill a free slot, so it goes straight to the PUT. Without a name,
    // the slot is read first to make sure that a network still exists there.
    if (ssid.name === undefined) {
      const read = request<Ssid>('SSIDS', 'GET', place, { meta: { shouldReduxIgnoreResponse: true } });
      const { response: held } = await dispatch(read);
      // Another administrator has deleted the Wi-Fi network. Load the list again, so that the screen shows that, too.
      if (isUnconfiguredSSID(held)) await dispatch(getSsids(networkId));
      // The condition above only reloads the list. Keeping the PUT away from a free slot is left
      // to this call, so it has to come after the reload and before the request.
      refuseFreeSlot(held);
    }
    // If this rejects, the store keeps its old entry, because the list is changed only after an
    // answer.
    const { response } = await dispatch(requestWithToken<Ssid>('SET_SSID', 'PUT', place, { body: ssid }));
    // The answer is laid over the held entry, so fields that the answer lacks survive. It is used
    // instead of `ssid`, whose fields may be strings where the store expects another type.
    return dispatch(setHeldSsid(networkId, ssid.number, (held) => ({ ...held, ...response })));
  };

/** Deletes the Wi-Fi network, which makes its slot free again. */
export const deleteSsid =
  (networkId: string, ssidNumber: number): AppThunk<Promise<SsidListAction>> =>
  async (dispatch) => {
    const { response } = await dispatch(
      requestWithToken<Ssid>('DELETE_SSID', 'POST', `${ssidPath(networkId, ssidNumber)}/reset`),
    );
    // The entry is replaced, not merged as in `setSsid`, since otherwise fields of the deleted
    // network could linger in the free slot.
    return dispatch(setHeldSsid(networkId, ssidNumber, () => response));
  };

// Settings of one SSID of the current network

const callForSsid = <Response>(
  family: RequestFamily,
  method: 'GET' | 'PUT',
  resource: string,
  ssidNumber: SsidNumber,
  body?: object,
  otherId?: string,
) =>
  inCurrentNetwork((networkId) => {
    // The test names null and undefined because 0 is a valid number, the first index of the list.
    // The result is still a thunk, so a caller that dispatches it gets a rejected promise, without
    // a reason, and no request is sent.
    if (ssidNumber === null || ssidNumber === undefined) return () => Promise.reject();
    // `resource` is appended as it is, so it must begin with a slash. The `meta` values tell which
    // SSID the answer belongs to.
    return requestWithToken<Response>(family, method, ssidPath(networkId, ssidNumber) + resource, {
      body,
      meta: { networkId, ssidNumber },
    });
  }, otherId);

/**
 * The shape of both the PUT body and the answer, as with `ShapingRules`.
 */
interface FirewallRules {
  rules: L7FirewallRule[];
}
interface ShapingRules {
  rules: TrafficShapingRule[];
}

const firewallRules = '/firewall/l7FirewallRules';
const shapingRules = '/trafficShaping/rules';
const schedules = '/schedules';
const splashSettings = '/splash/settings';

export const getSSIDLayer7FirewallRules = (ssidNumber: SsidNumber, networkId?: string) =>
  callForSsid<FirewallRules>(
    'GET_SSID_L7_FIREWALL_RULES',
    'GET',
    firewallRules,
    ssidNumber,
    undefined,
    networkId,
  );

/**
 * Sends exactly the given list and merges nothing into it, so pass the complete set of rules.
 */
export const updateSSIDLayer7FirewallRules = (
  ssidNumber: SsidNumber,
  rules: L7FirewallRule[],
  networkId?: string,
) =>
  callForSsid<FirewallRules>(
    'UPDATE_SSID_L7_FIREWALL_RULES',
    'PUT',
    firewallRules,
    ssidNumber,
    { rules },
    networkId,
  );

export const getSSIDTrafficShapingRules = (ssidNumber: SsidNumber, networkId?: string) =>
  callForSsid<ShapingRules>(
    'GET_SSID_TRAFFIC_SHAPING_RULES',
    'GET',
    shapingRules,
    ssidNumber,
    undefined,
    networkId,
  );

export const updateSSIDTrafficShapingRules = (
  ssidNumber: SsidNumber,
  rules: TrafficShapingRule[],
  networkId?: string,
) =>
  callForSsid<ShapingRules>(
    'UPDATE_SSID_TRAFFIC_SHAPING_RULES',
    'PUT',
    shapingRules,
    ssidNumber,
    { rules },
    networkId,
  );

export const getScheduleForSSID = (ssidNumber: SsidNumber) =>
  callForSsid<SSIDSchedule>('GET_SSID_SCHEDULES', 'GET', schedules, ssidNumber);

/**
 * The schedule itself is the body, while the rules above are wrapped in an object.
 */
export const updateScheduleForSSID = (ssidNumber: SsidNumber, schedule: SSIDSchedule) =>
  callForSsid<SSIDSchedule>('UPDATE_SSID_SCHEDULES', 'PUT', schedules, ssidNumber, schedule);

export const getSSIDSplashSettings = (ssidNumber: SsidNumber, networkId?: string) =>
  callForSsid<SplashSettings>(
    'GET_SSID_SPLASH_SETTINGS',
    'GET',
    splashSettings,
    ssidNumber,
    undefined,
    networkId,
  );

export const updateSSIDSplashSettings = (
  ssidNumber: SsidNumber,
  settings: SplashSettingsChanges,
  networkId?: string,
) => {
  // Takes two fields out of the changes, so that the PUT carries only the remaining ones. A change
  // of `splashImage` and one other field sends just the other one.
  const { splashImage: _image, splashPrepaidFront: _front, ...body } = settings;
  return callForSsid<SplashSettings>(
    'UPDATE_SSID_SPLASH_SETTINGS',
    'PUT',
    splashSettings,
    ssidNumber,
    body,
    networkId,
  );
};

export const getSSIDSchedulesForCurrentNetwork =
  (): AppThunk<Promise<void>> => async (dispatch, getState) => {
    // Free slots are left out, so no request is spent on them. The rest are fetched in parallel,
    // and the first failure rejects the whole call.
    const configured = ssidsForCurrentNetwork(getState()).filter((ssid) => !isUnconfiguredSSID(ssid));
    await Promise.all(configured.map(({ number }) => dispatch(getScheduleForSSID(number))));
  };

// Calls to the console's older API

export const getNetworkSsidsAndPolicies = (networkEid: string) =>
  request('SSID_GROUP_POLICY', 'GET', path`/n/${networkEid}/manage/usage/network_ssids_and_policies`, {
    schema: { group_policies: Schemas.GROUP_POLICIES },
  });

/** The console's response contains the name of the stored file after a colon. Without a colon, the upload has failed. */
const readLogoName = (text = 'error') => {
  // For `ok: ab12.jpg`, the part after the colon is ` ab12.jpg`. Trimmed and split at the dot, it
  // gives md5 `ab12` and extension `jpg`. A missing text counts as `error`, which has no colon and
  // therefore throws.
  const [, fileName] = text.split(':');
  if (fileName === undefined) throw new Error(text);
  const [md5, extension] = fileName.trim().split('.');
  return { md5, extension };
};

export const updateSplashLogo =
  (
    { name }: { name: string },
    networkEid: string,
    imageUri: string,
  ): AppThunk<Promise<{ md5: string; extension: string }>> =>
  async (dispatch) => {
    // Covers preparing the file, the upload and reading the answer, so a failure in any of these
    // steps ends in the same translated message.
    try {
      const body = new FormData();
      const logo = await filePart(imageUri, 'logo.jpg', 'image/jpeg');
      body.append('ssid_splash_detail[logo]', logo);
      const { response } = await dispatch(
        requestWithToken<{ result?: string }>(
          'UPDATE_SPLASH_LOGO',
          'POST',
          path`/${name}/n/${networkEid}/manage/configure/update_splash_image`,
          {
            headers: { Accept: Accept.json, 'Content-Type': ContentType.multipart },
            noHeaderFill: true,
            textResponse: true,
            body,
          },
        ),
      );
      // With `textResponse`, the answer arrives as a string in `result`. An error thrown while
      // reading it is caught below, too.
      return readLogoName(response.result);
    } catch {
      throw new Error(I18n.t('SPLASH_CONFIG.LOGO_UPLOAD_ERROR_MESSAGE'));
    }
  };

// Changes in the store alone

export const setQRCode =
  (networkId: string, ssidNumber: number, qrCode: string): AppThunk<{ type: string }> =>
  (dispatch) =>
    dispatch({ type: ActionTypes.SET_SSID_QR_CODE, networkId, ssidNumber, qrCode });

/**
 * The flag is stored for the network that is current at the moment of the dispatch.
 */
export const setWarnInvalidBridgeMode =
  (warnInvalidBridgeMode: boolean): AppThunk<{ type: string }> =>
  (dispatch, getState) =>
    dispatch({
      type: ActionTypes.UPDATE_WARN_INVALID_BRIDGE_MODE,
      networkId: currentNetworkState(getState()),
      warnInvalidBridgeMode,
    });
