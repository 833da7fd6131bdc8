/*
 * Serves the wireless slots of a network: SSID records, outage schedules, traffic shaping, layer 7
 * rules, splash pages, identity PSKs and uploaded splash pictures. changeSsid and resetSsid edit
 * the record found by ssidOf in place, so the network's list sees the change without a save.
 * Schedules, shaping, layer 7 rules and splash settings are kept apart from that record through
 * setting, and identity PSKs in world.psks, which is why a reset has to clear several places.
 * Splash data is joined from two of them: the kind of page comes from the SSID record, the rest
 * from the splash setting, while pictures lie in world.logos under their MD5.
 */
import { createHash } from 'node:crypto';
import { z } from 'zod';
import { type Call, open, Reply, type Routes, refuse } from '../router';
import type { World } from '../world';
import { type Outage, type OutageRange, toOutage, toRange } from '../world/schedules';
import { blankSsid, type Ssid } from '../world/wireless';
import { networkOf, organizationOf, partByEid } from './lookups';
import { setting } from './settings';

const SSID = '/api/v1/networks/{networkId}/wireless/ssids/{ssidNumber}';

const SPLASH = [
  'None',
  'Click-through splash page',
  'Billing',
  'Password-protected with Tavrin RADIUS',
  'Password-protected with custom RADIUS',
  'Password-protected with Active Directory',
  'Password-protected with LDAP',
  'SMS authentication',
  'Orvanta Sentry',
  'Facebook Wi-Fi',
  'Google OAuth',
  'Sponsored guest',
  'Vexlor NRQ',
] as const;

const AUTH = [
  'open',
  'psk',
  'ipsk-without-radius',
  '8021x-radius',
  '8021x-localradius',
  '8021x-tavrin',
] as const;

/**
 * A network without an entry gives a new empty list that isn't stored, so a lookup in it ends in
 * the 404 of ssidOf instead of a crash.
 */
const ssidsOf = (call: Call): Ssid[] => call.world.ssids.get(networkOf(call).id) ?? [];

const ssidOf = (call: Call): Ssid => {
  // Path parameters are text, so the number is compared as text: "3" finds slot 3, "03" finds
  // nothing.
  const ssid = ssidsOf(call).find(({ number }) => String(number) === call.params.ssidNumber);
  if (!ssid) throw refuse(404, 'SSID not found');
  return ssid;
};

/** Callers may send the whole record back, so unknown fields are accepted unchecked. */
const Change = z
  .looseObject({
    name: z.string().min(1).max(32),
    enabled: z.boolean(),
    authMode: z.enum(AUTH),
    psk: z.string().min(8).max(63).nullable(),
    visible: z.boolean(),
    availableOnAllAps: z.boolean(),
    availabilityTags: z.array(z.string()),
    // Some callers write "none" in lower case.
    splashPage: z.preprocess((page) => (page === 'none' ? 'None' : page), z.enum(SPLASH)),
    useVlanTagging: z.boolean(),
    // The older screens send these two fields as strings.
    defaultVlanId: z.coerce.number().int().min(1).max(4094),
    c2cEnabled: z.union([z.boolean(), z.stringbool()]),
    isGuestNetwork: z.boolean(),
    perClientBandwidthLimitUp: z.number().nonnegative(),
    perClientBandwidthLimitDown: z.number().nonnegative(),
    walledGardenRanges: z.array(z.string()),
  })
  .partial();

/**
 * Merges the change into a copy, checks the copy and then writes it back, so a refused request
 * leaves the stored record as it was.
 */
const changeSsid = (call: Call) => {
  const ssid = ssidOf(call);
  // The number is taken out because the slot is fixed by the path. A record sent back with another
  // number must not move the SSID.
  const { number: _, ...change } = call.body(Change);
  const next: Ssid = { ...ssid, ...change };
  // The merged record is checked, not the body: switching to "psk" without a passphrase passes if
  // one is already stored, while sending null for it in that mode is refused.
  if (next.authMode === 'psk' && !next.psk)
    throw refuse(400, 'Passphrase must be at least 8 characters long');
  // A mode other than "open" needs an encryption mode. An existing one is kept, so this fills the
  // gap left when the network was open before.
  if (next.authMode !== 'open' && !next.encryptionMode) next.encryptionMode = 'wpa';
  // Object.assign can add and overwrite fields but not remove them, so the deletions below have to
  // work on the stored record itself and not on the copy.
  Object.assign(ssid, next);
  // Deletes the password of an open Wi-Fi network, so that it can't come back later.
  if (ssid.authMode === 'open') {
    delete ssid.psk;
    delete ssid.encryptionMode;
  }
  return ssid;
};

/**
 * Empties the slot but keeps it in the list. The settings and PSKs must go first, because their
 * keys are built from the SSID's number, which disappears with the other fields.
 */
const resetSsid = (call: Call) => {
  const ssid = ssidOf(call);
  const { id } = networkOf(call);
  // These settings are stored apart from the SSID's record. If they stayed, the next Wi-Fi network in this slot would get them.
  for (const place of call.world.settings.keys()) {
    // The slash at the end keeps slots apart: without it, resetting slot 1 would also delete the
    // settings of slots 10 to 14, if the network has them.
    if (place.startsWith(`/api/v1/networks/${id}/wireless/ssids/${ssid.number}/`))
      call.world.settings.delete(place);
  }
  // The key must have the same form as in psksOf: network id, a space, slot number.
  call.world.psks.delete(`${id} ${ssid.number}`);
  // The object is emptied and refilled instead of replaced, since the network's list holds this
  // very object. Clearing it first also removes optional fields that a blank SSID may not set.
  for (const field of Object.keys(ssid)) delete ssid[field];
  // The number is read from the path because ssid.number has just been deleted.
  return Object.assign(ssid, blankSsid(Number(call.params.ssidNumber)));
};

/**
 * Letter case is evened out before the check against the list: "MONDAY" and "monday" both become
 * "Monday".
 */
const DAY = z
  .string()
  .transform((day) => day[0].toUpperCase() + day.slice(1).toLowerCase())
  .pipe(z.enum(['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday']));
/**
 * Checks the shape alone: "24:00" passes, "9:30" lacks a digit and fails.
 */
const HOUR = z.string().regex(/^\d\d:\d\d$/);
/**
 * A second of the week, counted from 0: 7 × 86,400 = 604,800 seconds, so the last one is 604,799.
 */
const SECOND = z.int().min(0).max(604_799);

/**
 * An outage can be given in days and times or in seconds. In seconds the start may not lie after
 * the end, so a single range can't run over the end of the week.
 */
const Schedule = z
  .looseObject({
    enabled: z.boolean(),
    ranges: z.array(z.looseObject({ startDay: DAY, startTime: HOUR, endDay: DAY, endTime: HOUR })),
    rangesInSeconds: z.array(
      z.strictObject({ start: SECOND, end: SECOND }).refine(({ start, end }) => start <= end),
    ),
  })
  .partial();

const schedules = setting({
  path: `${SSID}/schedules`,
  // The result of ssidOf is dropped. The call is here for its 404, so that a missing slot doesn't
  // get default values.
  initial: (call) => {
    ssidOf(call);
    return { enabled: false, ranges: [] as OutageRange[], rangesInSeconds: [] as Outage[] };
  },
});

/**
 * Keeps both forms of the outages in step by deriving one from the other. If a caller sends both,
 * the seconds win and the sent ranges are ignored.
 */
const changeSchedule = (call: Call) => {
  // A body without "enabled" keeps the stored switch, so changing the times doesn't turn the
  // schedule on or off.
  const { enabled = schedules.read(call).enabled, ranges, rangesInSeconds } = call.body(Schedule);
  if (rangesInSeconds) {
    return schedules.write(call, { enabled, rangesInSeconds, ranges: rangesInSeconds.map(toRange) });
  }
  // If neither form was sent, both lists are left out of the write, and "enabled" is the one field
  // passed on.
  return schedules.write(call, {
    enabled,
    ...(ranges && { ranges, rangesInSeconds: ranges.map(toOutage) }),
  });
};

const limits = z.strictObject({
  settings: z.enum(['network default', 'ignore', 'custom']),
  bandwidthLimits: z.object({ limitUp: z.number(), limitDown: z.number() }).partial().optional(),
});

/**
 * The form of a definition's value depends on its type: applications carry an object with an id,
 * hosts and ports plain text. In dscpTagValue the empty text has to be tried before the number,
 * because coercion turns "" into 0, and an untagged rule would then get tag 0 instead of null.
 */
export const shapingRule = z.looseObject({
  definitions: z.array(
    z.union([
      z.looseObject({
        type: z.enum(['application', 'applicationCategory']),
        value: z.looseObject({ id: z.string(), name: z.string().optional() }),
      }),
      z.looseObject({ type: z.enum(['host', 'port', 'ipRange', 'localNet']), value: z.string() }),
    ]),
  ),
  perClientBandwidthLimits: limits,
  // The older editor sends the typed text, which may be empty.
  dscpTagValue: z
    .union([z.literal('').transform(() => null), z.coerce.number().int().min(0).max(63)])
    .nullable(),
  pcpTagValue: z.number().nullable().optional(),
  priority: z.enum(['high', 'normal', 'low']).optional(),
});

const shaping = setting({
  path: `${SSID}/trafficShaping/rules`,
  initial: (call) => {
    ssidOf(call);
    return { trafficShapingEnabled: true, defaultRulesEnabled: true, rules: [] as object[] };
  },
  change: z
    .strictObject({
      trafficShapingEnabled: z.boolean(),
      defaultRulesEnabled: z.boolean(),
      rules: z.array(shapingRule),
    })
    .partial(),
});

/**
 * Unlike in shapingRule, the value is non-empty text for applications too, and "deny" is the one
 * policy accepted.
 */
export const layer7Rules = z.strictObject({
  rules: z.array(
    z.looseObject({
      policy: z.literal('deny'),
      type: z.enum(['application', 'applicationCategory', 'host', 'port', 'ipRange']),
      value: z.string().min(1),
    }),
  ),
});

const layer7 = setting({
  path: `${SSID}/firewall/l7FirewallRules`,
  initial: (call) => {
    ssidOf(call);
    return { rules: [] as object[] };
  },
  change: layer7Rules,
});

const SplashChange = z
  .looseObject({
    splashUrl: z.url().nullable(),
    useSplashUrl: z.boolean(),
    splashTimeout: z.number().positive(),
    redirectUrl: z.string().nullable(),
    useRedirectUrl: z.boolean(),
    welcomeMessage: z.string().nullable(),
    splashLogo: z.looseObject({
      md5: z.string().nullish(),
      extension: z.string().optional(),
      image: z.looseObject({ contents: z.string().nullable(), format: z.string().optional() }).optional(),
    }),
  })
  .partial();

const splash = setting({
  path: `${SSID}/splash/settings`,
  initial: (call) => {
    const { name } = organizationOf(call, networkOf(call).organizationId);
    return {
      ssidNumber: ssidOf(call).number,
      useSplashUrl: false,
      splashUrl: null as string | null,
      splashTimeout: 1440,
      redirectUrl: null as string | null,
      useRedirectUrl: false,
      welcomeMessage: `Welcome to ${name}. Enjoy your stay!` as string | null,
      splashLogo: { md5: null } as { md5?: string | null; extension?: string },
      splashImage: { md5: null },
      splashPrepaidFront: { md5: null },
      guestSponsorship: { durationInMinutes: null, guestCanRequestTimeframe: false },
      blockAllTrafficBeforeSignOn: true,
      controllerDisconnectionBehavior: 'default',
      allowSimultaneousLogins: true,
      billing: {
        freeAccess: { enabled: false, durationInMinutes: 20 },
        prepaidAccessFastLoginEnabled: null,
        replyToEmailAddress: '',
      },
      sentryEnrollment: {},
      selfRegistration: { enabled: false, authorizationType: 'admin' },
    };
  },
});

/** The kind of splash page is stored with the SSID. */
export const readSplash = (call: Call) => {
  // An SSID that has never been given a splash page reads as "None".
  const { splashPage = 'None' } = ssidOf(call);
  // The page kind is spread last, so it wins over a field of the same name in the stored settings.
  return { ...splash.read(call), splashPage, splashMethod: splashPage };
};

/**
 * The MD5 of the bytes is the key, so the same picture sent twice takes one entry, with the format
 * of the last upload.
 */
const keepLogo = (world: World, contents: string, format: string) => {
  // Browsers put a prefix before the data: "data:image/png;base64,AAAA" is cut to "AAAA" before
  // decoding.
  const picture = Buffer.from(contents.replace(/^data:[^,]*,/, ''), 'base64');
  const md5 = createHash('md5').update(picture).digest('hex');
  world.logos.set(md5, { content: picture, extension: format });
  return { md5, extension: format };
};

const changeSplash = (call: Call) => {
  // These three fields are part of what readSplash returns, so callers may send them back. They
  // are dropped here, as the page kind belongs to the SSID record and is changed by changeSsid.
  const { splashLogo, ssidNumber: _, splashMethod: __, splashPage: ___, ...change } = call.body(SplashChange);
  const image = splashLogo?.image;
  // New contents win and are stored as a picture. Without them, a sent md5 is taken over as it is,
  // and null removes the logo. With neither, the logo is left out of the write.
  const logo = image?.contents
    ? keepLogo(call.world, image.contents, image.format ?? 'png')
    : splashLogo && 'md5' in splashLogo
      ? { md5: splashLogo.md5, extension: splashLogo.extension }
      : undefined;
  splash.write(call, { ...change, ...(logo ? { splashLogo: logo } : {}) });
  return readSplash(call);
};

const Psk = z.looseObject({
  name: z.string().min(1),
  passphrase: z.string().optional(),
  groupPolicyId: z.string(),
  expiresAt: z.string().nullish(),
});

/**
 * Gathers what the PSK routes share. On paths without an identityPskId, "one" is undefined; on the
 * others an unknown id ends in a 404. An empty list is stored only once save is called.
 */
const psksOf = (call: Call) => {
  const key = `${networkOf(call).id} ${ssidOf(call).number}`;
  const list = call.world.psks.get(key) ?? [];
  const save = (next: typeof list) => call.world.psks.set(key, next);
  const one = list.find(({ id }) => id === call.params.identityPskId);
  if (call.params.identityPskId && !one) throw refuse(404, 'Identity PSK not found');
  return { list, save, one };
};

/** The cloud recognises each user of an SSID by the passphrase alone, so no two may be the same. */
const checkPassphrase = (passphrase: string | undefined, others: readonly { passphrase?: string }[]) => {
  // No passphrase was sent: a new PSK gets a generated one, and a changed PSK keeps its own.
  if (passphrase === undefined) return;
  if (passphrase.length < 8) throw refuse(400, 'WPA2-PSK key must be at least 8 characters');
  if (others.some((other) => other.passphrase === passphrase))
    throw refuse(400, 'WPA2-PSK key has already been taken');
};

/**
 * Later entries replace earlier ones with the same key, so the handlers written out after a spread
 * must stay below it. The routes of the splash setting aren't spread, since readSplash and
 * changeSplash take their place.
 */
export const ssidRoutes: Routes = {
  'GET /api/v1/networks/{networkId}/wireless/ssids': ssidsOf,
  [`GET ${SSID}`]: ssidOf,
  [`PUT ${SSID}`]: changeSsid,
  [`POST ${SSID}/reset`]: resetSsid,
  ...schedules.routes,
  [`PUT ${SSID}/schedules`]: changeSchedule,
  ...shaping.routes,
  ...layer7.routes,
  [`GET ${SSID}/splash/settings`]: readSplash,
  [`PUT ${SSID}/splash/settings`]: changeSplash,
  [`GET ${SSID}/identityPsks`]: (call) => psksOf(call).list,
  [`GET ${SSID}/identityPsks/{identityPskId}`]: (call) => psksOf(call).one,
  [`POST ${SSID}/identityPsks`]: (call) => {
    const { list, save } = psksOf(call);
    const body = call.body(Psk);
    if (list.some(({ name }) => name === body.name)) throw refuse(400, 'Name has already been taken');
    checkPassphrase(body.passphrase, list);
    // The order decides who wins: a sent passphrase replaces the generated one, but a sent id is
    // overwritten. An id of "57" gives the passphrase "000000000057", long enough for the minimum
    // of 8.
    const psk = { passphrase: call.world.nextId().padStart(12, '0'), ...body, id: call.world.nextId() };
    save([...list, psk]);
    return psk;
  },
  [`PUT ${SSID}/identityPsks/{identityPskId}`]: (call) => {
    const { list, one } = psksOf(call);
    const change = call.body(Psk.partial());
    // The PSK itself is left out of the comparison, otherwise sending its unchanged passphrase
    // back would be refused as taken.
    checkPassphrase(
      change.passphrase,
      list.filter((other) => other !== one),
    );
    // The path has an id here, so psksOf has either found the PSK or refused. The empty object is
    // there for the type checker.
    return Object.assign(one ?? {}, change);
  },
  [`DELETE ${SSID}/identityPsks/{identityPskId}`]: (call) => {
    const { list, save, one } = psksOf(call);
    save(list.filter((other) => other !== one));
  },
  'GET /n/{networkEid}/manage/usage/network_ssids_and_policies': (call) => {
    const { network } = partByEid(call);
    return {
      ssids: call.world.ssids.get(network.id)?.filter(({ enabled }) => enabled) ?? [],
      group_policies: { network_id: network.id, policies: call.world.groupPolicies.get(network.id) ?? [] },
    };
  },
  'GET /{name}/n/{networkEid}/public/image/{md5}': open((call) => {
    const logo = call.world.logos.get(call.params.md5);
    if (!logo) throw refuse(404, 'No such picture');
    return new Reply(200, logo.content, { 'Content-Type': `image/${logo.extension}` });
  }),
  'POST /{name}/n/{networkEid}/manage/configure/update_splash_image': async (call) => {
    partByEid(call);
    const fields = call.body(z.record(z.string(), z.unknown()));
    // The name of the form field doesn't matter: the first value that is a file is taken.
    const file = Object.values(fields).find((value) => value instanceof File);
    if (!(file instanceof File)) throw refuse(400, 'A picture is missing');
    // keepLogo expects base64 text, so the bytes are encoded first. "image/png" is stored as
    // "png", and the image route puts "image/" back in front for its Content-Type.
    const { md5, extension } = keepLogo(
      call.world,
      Buffer.from(await file.arrayBuffer()).toString('base64'),
      file.type.replace('image/', ''),
    );
    return new Reply(200, `success: ${md5}.${extension}`, { 'Content-Type': 'text/html; charset=utf-8' });
  },
};
