/*
 * Starts one cloud for the whole file and talks to it over HTTP as a client would, from sign-in to
 * live updates, deliberate faults and the pages of the web app. A test usually gets a visitor of
 * its own, sends requests through it and compares the replies, or looks straight into
 * `cloud.world` for what no reply tells. The world is shared and isn't reset between tests, so
 * claimed devices, changed VLANs and new accounts stay for the tests that follow. Just the
 * complaints and the faults are cleared before each test.
 */
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, beforeEach, describe, expect, it } from 'vitest';
import { type Cloud, startCloud } from './main';
import { createRoutes } from './routes';
import { createSessions } from './sessions';
import { timeCode } from './timeCodes';
import { createVisitor } from './visitor';

/**
 * Both exist in the cloud from the start; no test here creates them.
 */
const CAFE = 'L_641762946900421377';
const SWITCH = 'P6HW-4N9P-C2XE';

let cloud: Cloud;
let webRoot: string;
/**
 * Replaced by a new array before each test. The callback given to `startCloud` looks the variable
 * up at each call, so a complaint lands in the array of the running test.
 */
let complaints: string[];
beforeAll(async () => {
  webRoot = await mkdtemp(join(tmpdir(), 'web-'));
  // The long run of equal characters gives the packing test at the end a page that compresses
  // well.
  await writeFile(join(webRoot, 'index.html'), `<title>Lumo</title>${'x'.repeat(5000)}`);
  cloud = await startCloud({ webRoot, say: (text) => complaints.push(text) });
});
afterAll(async () => {
  // The server stops first, so that nothing serves from the folder while it is being removed.
  await cloud.stop();
  await rm(webRoot, { recursive: true });
});
beforeEach(() => {
  complaints = [];
  // A fault whose count isn't used up would otherwise hit the next test, often as early as its
  // sign-in.
  cloud.faults.clear();
});

/**
 * Checks the sign-in itself, so a broken one fails here and not later as a puzzling 401. Don't use
 * it for accounts that need a second step: they answer 200 too, but with a `mode` instead of
 * `success`.
 */
const signedIn = async (email = 'ada@fernhill.example', base?: string) => {
  const visitor = createVisitor(cloud.url, base);
  expect(await visitor.signIn(email)).toMatchObject({ status: 200, body: { success: true } });
  return visitor;
};

// In the table, the name is the first part of the address, and each account stands for one
// outcome. A 200 with a `mode` means that the password was right but a step is still to come.
// `toMatchObject` ignores further fields of an object but compares the length of arrays, so `[{ …
// }, {}]` demands exactly two organisations.
describe('signing in', () => {
  it.each([
    ['ada', 200, { success: true, org_eid: 'fHc7Qkb', user: { path: expect.stringMatching(/^n1\./) } }],
    ['roaster', 200, { success: true, user: { path: expect.stringMatching(/^n2\./) } }],
    ['captcha', 429, { errors: ['Too many login attempts. Enter CAPTCHA.'] }],
    ['sms', 200, { mode: 'sms', primary: '61' }],
    ['app', 200, { mode: 'two_factor', data: { primary: '18' } }],
    ['code', 200, { mode: 'one_time_password' }],
    ['choose', 200, { mode: 'org_choose', orgs: [{ two_factor_auth_enabled: false }, {}] }],
    ['setup', 200, { mode: 'two_factor_onboarding', orgs: [{ two_factor_auth_enabled: true }, {}] }],
    ['unverified', 412, { errors: [expect.any(String)] }],
    ['broken', 500, { errors: [expect.any(String)] }],
    ['nobody', 401, { errors: [expect.any(String)] }],
  ])('answers %s with %i', async (name, status, body) => {
    const answer = await createVisitor(cloud.url, '/main').signIn(`${name}@fernhill.example`);
    expect(answer).toMatchObject({ status, body });
  });

  it('asks for a captcha after three wrong passwords and takes a solved one', async () => {
    const visitor = createVisitor(cloud.url, '/main');
    const email = 'viewer@fernhill.example';
    const statuses = [];
    // One try after the other, because the answer depends on how many came before: the first three
    // get 401, the fourth 429.
    for (let i = 0; i < 4; i += 1) statuses.push((await visitor.signIn(email, 'guess')).status);
    expect(statuses).toEqual([401, 401, 401, 429]);
    const solved = {
      captcha_shown: true,
      kvo_captcha_provider_response: 'fine',
      kvo_captcha_provider_id: 'hcaptcha',
    };
    // `undefined` leaves the password to the default of `signIn`. The same account signs in again
    // further down without a captcha, so the wrong guesses must not count against it for good.
    expect(await visitor.signIn(email, undefined, solved)).toMatchObject({ body: { success: true } });
  });

  it('opens a session only after the right code from the authenticator', async () => {
    const visitor = createVisitor(cloud.url, '/main');
    await visitor.signIn('app@fernhill.example');
    // Takes the place of the authenticator app: the secret comes straight from the world, and
    // `timeCode` turns it into the code of the moment.
    const secret = cloud.world.users.find(({ email }) => email.startsWith('app@'))?.twoFactor.secret ?? '';
    const enter = (code: string) => visitor.write('POST', '/login/do_sms_auth', { code, remember_user: '1' });
    // After the password alone, neither the API nor the choice of an organisation may open, or the
    // second factor could be skipped.
    expect((await visitor.get('/api/v1/organizations')).status).toBe(401);
    expect((await visitor.get('/login/org_choose?eid=fHc7Qkb')).status).toBe(401);
    // A wrong code repeats the `mode` with an error and leaves the sign-in pending, so the same
    // visitor can go on with the right code without giving the password again.
    expect((await enter('no')).body).toMatchObject({ mode: 'two_factor', error: expect.any(String) });
    expect((await enter(timeCode(secret))).body).toMatchObject({ success: true });
    expect((await visitor.get('/api/v1/organizations')).status).toBe(200);
  });

  it('lets somebody choose an organisation after the code', async () => {
    const visitor = createVisitor(cloud.url, '/main');
    await visitor.signIn('both@fernhill.example');
    // The latest message in the outbox is the one that this sign-in has just caused. Read it
    // before anything else sends another.
    const code = cloud.world.outbox.at(-1)?.code;
    const { body } = await visitor.write('POST', '/login/do_sms_auth', { code, remember_user: '1' });
    expect(body).toMatchObject({ mode: 'org_choose', orgs: [{}, { shard_id: 2 }] });
    // The code was right, but there is no session until an organisation is chosen. The next call
    // both chooses and completes the sign-in.
    expect((await visitor.get('/api/v1/organizations')).status).toBe(401);
    const chosen = await visitor.get('/login/org_choose?eid=rSt2Vmd');
    expect(chosen.body).toMatchObject({ success: true, org_eid: 'rSt2Vmd' });
  });

  it('sets up a second factor and asks for it from then on', async () => {
    const email = 'enforced@fernhill.example';
    const visitor = await signedIn(email);
    // Shows by its `state` whether the account still has to set up a second factor. It is asked
    // before and after, and the whole `state` has to be gone at the end.
    const demand = async () => (await visitor.write('POST', '/mobile/token')).body;
    expect(await demand()).toMatchObject({ state: { options: { xhr_text: 'need sms auth' } } });
    const { body } = await visitor.get('/manage/users/sms_auth_app');
    // A second look must offer the same secret. With a new one each time, reloading the page would
    // spoil the secret that the user has already put into the app.
    expect((await visitor.get('/manage/users/sms_auth_app')).body).toEqual(body);
    const enable = { verify_continue: true, disable_sms: 'true' };
    // Switching on is refused until a code has proved that the user's app knows the secret. The
    // same request succeeds below, once the code has been verified.
    expect((await visitor.write('POST', '/manage/users/sms_auth_app', enable)).status).toBe(400);
    // The body has no known type, so it is narrowed before the secret is read from it.
    const { secret = '' } =
      body && typeof body === 'object' && 'secret' in body ? { secret: String(body.secret) } : {};
    const code = { code: timeCode(secret), phone: 'app', which: 'app' };
    expect((await visitor.write('POST', '/manage/users/sms_auth_verify', code)).status).toBe(200);
    const enabled = await visitor.write('POST', '/manage/users/sms_auth_app', enable);
    expect(enabled.body).toMatchObject({ one_time_codes: expect.any(Object) });
    expect(await demand()).not.toHaveProperty('state');
    // A new visitor brings no session along, so this shows what the next ordinary sign-in meets:
    // the password alone is no longer enough.
    expect((await createVisitor(cloud.url).signIn(email)).body).toMatchObject({ mode: 'two_factor' });
  });

  it('signs somebody up, who confirms the address, forgets the password and sets a new one', async () => {
    const visitor = createVisitor(cloud.url, '/account');
    const email = 'pia@windmill.example';
    const form = new URLSearchParams({
      first_name: 'Pia',
      last_name: 'Moll',
      email,
      password: 'windmill-7',
      password_confirmation: 'windmill-7',
      company: 'Windmill Bakery',
      country: 'GB',
      time_zone: 'Europe/London',
      industry: 'Food',
      company_size: '1 to 9',
      tips: 'false',
      terms: 'true',
    });
    const headers = { 'Tavrin-Lumo-Proxy-Region': 'EMEA' };
    // Sent twice with the same form. The second time, the address is taken, which gives 422.
    const signUp = () => visitor.call('POST', '/lumo/app_signup', { headers, body: form });
    expect((await signUp()).body).toMatchObject({ marketo_api_token: expect.any(String) });
    expect((await signUp()).status).toBe(422);
    const main = createVisitor(cloud.url, '/main');
    // The password is right, but the address isn't confirmed yet: 412, not the 401 of a wrong
    // password.
    expect((await main.signIn(email, 'windmill-7')).status).toBe(412);

    // Keeps just the query of the link in the latest message, so that it can be put behind the
    // paths of this server. Each result is stored at once, since the next message replaces it as
    // the latest.
    const lastLink = () => new URL(cloud.world.outbox.at(-1)?.link ?? '').search;
    const confirm = lastLink();
    expect((await visitor.get(`/lumo/verify_email${confirm}`)).body).toMatchObject({ email });
    // A link for confirming works once.
    expect((await visitor.get(`/lumo/verify_email${confirm}`)).status).toBe(400);

    await visitor.call('POST', '/lumo/password_reset_request', {
      headers: { 'Tavrin-Lumo-Proxy-Email': email },
      body: JSON.stringify({ email }),
    });
    const reset = lastLink();
    // Opening the link for a new password doesn't use it up, since the form that is sent next
    // carries the same query.
    expect((await visitor.get(`/lumo/password_reset${reset}`)).body).toMatchObject({ shard_id: 1 });
    const passwords = { password: 'sourdough-8', password_confirmation: 'sourdough-8' };
    expect((await main.write('POST', `/lumo/password_reset${reset}`, passwords)).status).toBe(200);
    // The old password has to stop working, not merely be joined by the new one.
    expect((await main.signIn(email, 'windmill-7')).status).toBe(401);
    expect((await main.signIn(email, 'sourdough-8')).body).toMatchObject({ success: true });
  });

  it('comes back from the company sign-in with a session', async () => {
    const visitor = createVisitor(cloud.url, '/main');
    const { body } = await visitor.get('/login/sso/roastery');
    expect(body).toMatchObject({ organization_id: '733401' });
    const form = new URLSearchParams({ email: 'ada@fernhill.example', password: 'flat-white-4' });
    // With `redirect: 'manual'`, `fetch` hands over the redirect itself, so that its `location`
    // can be read. The last part of that path is the organisation's id from the first answer.
    const response = await visitor.fetch(`${cloud.url}/identity/saml?organization=733401&back=web`, {
      method: 'POST',
      body: form,
      redirect: 'manual',
    });
    expect(response.headers.get('location')).toBe('/sso/success/2/733401');
    // The same visitor is now known without having called `signIn`, so the session came from the
    // company sign-in.
    expect((await visitor.get('/users')).body).toMatchObject({ email: 'ada@fernhill.example' });
  });
});

describe('strictness', () => {
  it('takes a token once, and none but its own', async () => {
    const visitor = await signedIn();
    const token = await visitor.token();
    // Uses `call` with explicit headers, so that the test decides which token is sent: none, a new
    // one, and the same one again. The middle request succeeds, which shows that the other two
    // fail because of the token and not because of the path or the body.
    const rename = (headers: HeadersInit) =>
      visitor.call('PUT', `/api/v1/networks/${CAFE}`, { headers, body: '{"notes":"Closed on Mondays"}' });
    expect((await rename({})).status).toBe(403);
    expect((await rename({ 'X-CSRF-Token': token })).status).toBe(200);
    expect((await rename({ 'X-CSRF-Token': token })).status).toBe(403);
  });

  // The second row names an organisation that does exist, as the company sign-in shows, yet this
  // session gets the same 404 as for an unknown path. In the last two rows, port 99 is missing,
  // while port 3 is found and the unknown field `colour` is refused. `as const` keeps the methods
  // as literal types, which the call of `write` below relies on.
  it.each([
    ['GET', '/api/v1/nothing', 404],
    ['GET', '/api/v1/organizations/733401', 404],
    ['DELETE', '/api/v1/organizations', 405],
    ['PUT', `/api/v1/devices/${SWITCH}/switch/ports/99`, 404],
    ['PUT', `/api/v1/devices/${SWITCH}/switch/ports/3`, 400],
  ] as const)('refuses %s %s with %i', async (method, path, status) => {
    const visitor = await signedIn();
    const answer = await (method === 'GET'
      ? visitor.get(path)
      : visitor.write(method, path, { colour: 'red' }));
    expect(answer).toMatchObject({ status, body: { errors: [expect.any(String)] } });
  });

  it('sends a stranger to the login page, and tells the public API so', async () => {
    const stranger = createVisitor(cloud.url);
    // The request is redirected, and the final `url` tells where it ended. The public API must not
    // redirect, since its clients expect JSON, so it gets an error in the body.
    expect((await stranger.get('/manage/users/user_profile_settings')).url).toMatch(
      /login\/zadudozaz_login$/,
    );
    expect((await stranger.get('/api/v1/organizations')).body).toEqual({
      errors: ['Login error, please try again!'],
    });
  });

  it('lets a viewer look but not write', async () => {
    const visitor = createVisitor(cloud.url);
    await visitor.signIn('viewer@fernhill.example');
    expect((await visitor.get(`/api/v1/networks/${CAFE}`)).status).toBe(200);
    // Reading the same path has just worked, so the 403 is about writing. An empty object in
    // `toMatchObject` matches an object with any fields.
    expect(await visitor.write('PUT', `/api/v1/networks/${CAFE}`, { name: 'Mine' })).toMatchObject({
      status: 403,
      body: {},
    });
  });
});

describe('the business', () => {
  // What to put into the placeholders of the paths, by their names. A new route with another
  // placeholder needs an entry here.
  const values: Record<string, string> = {
    organizationId: '512034',
    orgEid: 'fHc7Qkb',
    networkId: CAFE,
    networkEid: 'hArb0ac',
    sameEid: 'hArb0ac',
    nodeGroupId: '641762946900443002',
    nodeId: '149624921787002',
    ssidNumber: '0',
    vlanId: '20',
    portId: '2',
    rfProfileId: '1017',
    subdomain: 'coffee',
    clientId: '3e:06:30:1a:00:12',
  };
  // Reads that need a query, by the last part of their path: a path that ends in `/events` is
  // asked with `productType=appliance`.
  const queries: Record<string, string> = {
    ports_json: 'node_id=149624921787002',
    lossAndLatencyHistory: 'uplink=wan1',
    applicationUsage: 'clients=3e:06:30:1a:00:12',
    usageHistories: 'clients=3e:06:30:1a:00:12',
    show3_graph_data: 'id=149624921787002',
    skeldra_oauth2_token: 'api_key_name=reporting',
    case_info: 'case_number=11204771',
    export_template: `networkId=${CAFE}&type=all`,
    events: 'productType=appliance',
    presence: 't0=1790000000&t1=1790086400&dt=3600',
  };
  // The first pattern that matches wins. The last one matches every path, so it has to stay at the
  // end.
  const serials: [RegExp, string][] = [
    [/switch/, SWITCH],
    [/wireless/, 'P6WA-6R5S-D4YF'],
    [/./, 'P6ZF-7K3M-B8TD'],
  ];
  // Left out: paths that need an object to exist first, a one-time link, another host, or hardware that nobody owns.
  const others =
    /identityPskId|public|groupPolicyId|ruleId|\{id\}|jobId|imageId|org_choose|org_search|\/saml|verify_email|confirm_email_change|password_reset|splash\/preview|\/reports\/v2|api\/2\.0|deki|tz_data|sensor\/settings|camera_config|video_|\/ndt\//;
  // These routes are built for their keys alone; the requests go to the running cloud. A new GET
  // route is thus tested without further ado, unless `others` excludes it. This runs while the
  // tests are being collected, before `beforeAll`, so `cloud` can't be used here. `slice(4)` cuts
  // off `GET ` with its space.
  const reads = createRoutes(createSessions())
    .flatMap(Object.keys)
    .filter((key) => key.startsWith('GET ') && !others.test(key))
    .map((key) => key.slice(4));

  it(`answers every one of its ${reads.length} plain reads`, async () => {
    const visitor = await signedIn();
    // Failures are gathered instead of stopping at the first, so one run names every broken path
    // with its status.
    const failed = [];
    for (const path of reads) {
      const serial = serials.find(([product]) => product.test(path))?.[1] ?? '';
      // `{vlanId}` becomes `20`, for example. A name that `values` lacks ends up in the path as
      // the word `undefined`, which is easy to spot in the list of failures.
      const filled = path.replace(/\{(\w+)\}/g, (_, name: string) =>
        name === 'serial' ? serial : values[name],
      );
      const { status } = await visitor.get(`${filled}?${queries[path.split('/').pop() ?? ''] ?? ''}`);
      if (status !== 200) failed.push(`${status} ${filled}`);
    }
    expect(failed).toEqual([]);
    // Complaints don't show in the status, so they are checked apart from it.
    expect(complaints).toEqual([]);
  });

  it('keeps what was changed, also through a batch, and a failed batch changes nothing', async () => {
    const visitor = await signedIn();
    const ssid = `/api/v1/networks/${CAFE}/wireless/ssids/1`;
    await visitor.write('PUT', ssid, { name: 'Fernhill Friends' });
    // Just the name was sent. `isGuestNetwork` shows that a change leaves the other fields alone.
    expect((await visitor.get(ssid)).body).toMatchObject({ name: 'Fernhill Friends', isGuestNetwork: true });

    const vlans = `/networks/${CAFE}/appliance/vlans`;
    const fields = { name: 'Tills', subnet: '192.168.21.0/24', applianceIp: '192.168.21.1' };
    // Removes VLAN 20 and creates another in one batch. `to` is spread last, so its address can
    // replace the one in `fields`.
    const move = (to: { id: number; applianceIp?: string }) =>
      visitor.write('POST', '/api/v1/organizations/512034/actionBatches', {
        confirmed: true,
        synchronous: true,
        actions: [
          { resource: `${vlans}/20`, operation: 'destroy' },
          { resource: vlans, operation: 'create', body: { ...fields, ...to } },
        ],
      });
    const ids = async () => cloud.world.vlans.get(CAFE)?.map(({ id }) => id);
    expect((await move({ id: 21, applianceIp: '10.0.0.1' })).body).toMatchObject({
      status: { completed: false, failed: true, errors: ['Appliance IP must be within the subnet'] },
    });
    expect(await ids()).toEqual([1, 20, 30]);
    expect((await move({ id: 21 })).body).toMatchObject({ status: { completed: true, failed: false } });
    // The new VLAN stands between 1 and 30, so the list is in order of ids. VLAN 20 is gone from
    // here on, though `values` still names it, so this test belongs after the plain reads.
    expect(await ids()).toEqual([1, 21, 30]);
  });

  it('keeps nothing of a deleted Wi-Fi network for the next one in its slot', async () => {
    const visitor = await signedIn();
    const ssid = `/api/v1/networks/${CAFE}/wireless/ssids/2`;
    const places = ['schedules', 'firewall/l7FirewallRules', 'splash/settings', 'identityPsks'];
    // `Promise.all` keeps the order of `places`, whichever answer comes first, so two results can
    // be compared as they are.
    const read = () => Promise.all(places.map(async (place) => (await visitor.get(`${ssid}/${place}`)).body));
    // The state before the changes serves as the expectation, so the test needn't know the
    // defaults. Each of the four places is then changed, or the comparison would prove nothing for
    // it.
    const fresh = await read();
    await visitor.write('PUT', `${ssid}/schedules`, {
      enabled: true,
      rangesInSeconds: [{ start: 0, end: 60 }],
    });
    const rule = { policy: 'deny', type: 'host', value: 'chess.example' };
    await visitor.write('PUT', `${ssid}/firewall/l7FirewallRules`, { rules: [rule] });
    await visitor.write('PUT', `${ssid}/splash/settings`, { welcomeMessage: 'Tills only' });
    await visitor.write('POST', `${ssid}/identityPsks`, { name: 'Milo', groupPolicyId: '100' });
    await visitor.write('POST', `${ssid}/reset`);
    expect(await read()).toEqual(fresh);
  });

  it('changes of an alert what it is told, and keeps the rest', async () => {
    const visitor = await signedIn();
    const settings = `/api/v1/networks/${CAFE}/alerts/settings`;
    const clients = [{ mac: '3e:06:30:1a:00:12', name: 'Scales' }];
    // Each alert leaves something out: the second gives no `threshold`, the third no `enabled`.
    const alerts = [
      {
        type: 'cameraDown',
        enabled: true,
        alertDestinations: { emails: ['a@b.c'] },
        filters: { timeout: 5 },
      },
      {
        type: 'usageAlert',
        enabled: true,
        alertDestinations: { emails: ['a@b.c'] },
        filters: { period: 60 },
      },
      { type: 'clientConnectivity', filters: { clients }, alertDestinations: { mobileAdminIds: ['7'] } },
    ];
    expect((await visitor.write('PUT', settings, { alerts })).status).toBe(200);
    // What wasn't sent comes back filled in: the usage alert has its `threshold`, the third alert
    // is enabled, and the destinations are complete. `arrayContaining` allows further alerts in
    // the list, but those named here have to match in full.
    expect((await visitor.get(settings)).body).toMatchObject({
      alerts: expect.arrayContaining([
        {
          type: 'usageAlert',
          enabled: true,
          alertDestinations: { allAdmins: false, emails: ['a@b.c'], mobileAdminIds: [], snmp: false },
          filters: { period: 60, threshold: 1_048_576 },
        },
        {
          type: 'clientConnectivity',
          enabled: true,
          alertDestinations: { allAdmins: false, emails: [], mobileAdminIds: ['7'], snmp: false },
          filters: { clients },
        },
      ]),
    });
  });

  it('takes a new device in, and says who owns one already', async () => {
    const visitor = await signedIn();
    const claim = (serial: string) =>
      visitor.write('POST', `/api/v1/networks/${CAFE}/devices/claim`, { serials: [serial] });
    expect((await claim('P6WN-7G8H-J5DL')).status).toBe(200);
    // The same serial again. This message goes on after "and", whereas the one for the next
    // device, which wasn't claimed here, ends at "claimed". A serial that the cloud doesn't know
    // gives 404.
    expect((await claim('P6WN-7G8H-J5DL')).body).toEqual({
      errors: [expect.stringMatching(/^Device with serial \S+ is already claimed and /)],
    });
    expect((await claim('P6WR-3J7L-F9AH')).body).toEqual({
      errors: [expect.stringMatching(/is already claimed$/)],
    });
    expect((await claim('P6AA-AAAA-AAAA')).status).toBe(404);
  });

  it('stores the photo of a device', async () => {
    const visitor = await signedIn();
    const form = new FormData();
    // The bytes are no JPEG, so the upload must work without decoding the picture.
    form.append('image', new Blob(['not quite a picture'], { type: 'image/jpeg' }), 'photo.jpg');
    const path = '/nodes/149624921787001/node_images';
    // No `Content-Type` is given: `fetch` sets it for a `FormData`, together with the boundary
    // that separates the parts.
    const sent = await visitor.call('POST', path, {
      headers: { 'X-CSRF-Token': await visitor.token() },
      body: form,
    });
    expect(sent.body).toMatchObject({ image_urls: { medium: expect.stringContaining('/node_images/') } });
  });

  it('shows the logo of a splash page to everybody', async () => {
    const visitor = await signedIn();
    const image = { contents: Buffer.from('logo').toString('base64'), format: 'png' };
    const path = `/api/v1/networks/${CAFE}/wireless/ssids/1/splash/settings`;
    const { body } = await visitor.write('PUT', path, { splashLogo: { image } });
    expect(body).toMatchObject({ splashLogo: { md5: expect.any(String), extension: 'png' } });
    // Takes the first logo in the world, so no earlier test may store one.
    const [md5] = cloud.world.logos.keys();
    const address = `${cloud.url}/shard/1/Fernhill%20Coffee/n/wLss3ac/public/image/${md5}?extension=png`;
    // A plain `fetch` carries nothing of the visitor's session, so the logo is readable without
    // signing in. The text shows that the base64 was decoded before storing.
    expect(await (await fetch(address)).text()).toBe('logo');
  });

  it('reads a form whose type has lost its boundary', async () => {
    const visitor = await signedIn();
    const overview = async (body: string) =>
      (
        await visitor.call('POST', '/o/fHc7Qkb/manage/msp_portal/get_msp_organization_data', {
          headers: { 'X-CSRF-Token': await visitor.token(), 'Content-Type': 'multipart/form-data' },
          body,
        })
      ).body;
    // The header names no boundary, so it has to be found in the body, here `x`. The second body
    // isn't multipart at all in spite of the same header: `org_ids%5B%5D` is the encoded form of
    // `org_ids[]`.
    const part = '--x\r\nContent-Disposition: form-data; name="org_ids[]"\r\n\r\n512034\r\n--x--\r\n';
    expect(await overview(part)).toHaveProperty('512034');
    expect(await overview('org_ids%5B%5D=512034')).toHaveProperty('512034');
  });
});

describe('live updates', () => {
  // Signs in, shakes hands on the given shard and returns functions bound to the `clientId` from
  // that handshake.
  const connect = async (shard = 1) => {
    const visitor = await signedIn();
    const send = async (...messages: { channel: string; [field: string]: unknown }[]) => {
      // A single message has its channel in the address, so `/meta/handshake` goes to
      // `/cometd/handshake`. Several messages go to `/cometd/` together.
      const kind = messages.length === 1 ? messages[0].channel.replace('/meta', '') : '/';
      const response = await visitor.fetch(`${cloud.url}/shard/${shard}/cometd${kind}`, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify(messages),
      });
      return response.json();
    };
    const [{ clientId }] = await send({
      channel: '/meta/handshake',
      version: '1.0',
      supportedConnectionTypes: ['long-polling'],
    });
    const poll = () => send({ channel: '/meta/connect', clientId, connectionType: 'long-polling' });
    // Subscribes and asks in one request, with the subscription first, so that the channel is
    // already listened to when the question is handled.
    const ask = (channel: string, data: object) =>
      send(
        { channel: '/meta/subscribe', clientId, subscription: channel },
        { channel: '/requests', clientId, data },
      );
    // A poll may return without anything for this channel, so it asks several times. `undefined`
    // means that nothing came in all the polls.
    const listen = async (channel: string, polls = 5): Promise<unknown> => {
      for (let i = 0; i < polls; i += 1) {
        const found = (await poll()).find((message: { channel: string }) => message.channel === channel);
        if (found) return found.data;
      }
      return undefined;
    };
    return { ask, poll, listen };
  };

  it('feeds what was asked for in the same batch', async () => {
    const { ask, listen } = await connect();
    const channel = '/node/149624921787002/SwitchPortStats';
    await ask(channel, { node_id: '149624921787002', type: 'SwitchPortStats' });
    expect(await listen(channel)).toMatchObject({ ports: { 1: { is_uplink: true, status: '1 Gbps' } } });
  });

  it('has no answer for a device of another shard', async () => {
    const { ask, listen } = await connect(2);
    const channel = '/node/149624921787002/NodeStatus';
    await ask(channel, { node_id: '149624921787002', type: 'NodeStatus' });
    // Two polls instead of five, since no data is expected and each poll may be held open for a
    // while.
    expect(await listen(channel, 2)).toBeUndefined();
  });

  it('makes clients shake hands anew when told to', async () => {
    const { poll } = await connect();
    // The first poll comes before the order to shake hands, so the refusal below is due to the
    // order and not to a bad connection.
    await poll();
    cloud.live.forceHandshake();
    expect(await poll()).toMatchObject([{ successful: false, advice: { reconnect: 'handshake' } }]);
  });
});

describe('faults', () => {
  it.each([
    [
      { kind: 'refuse', status: 503 },
      { status: 503, body: { errors: ['Something went wrong'] } },
    ],
    [{ kind: 'tooMany', retryAfter: 3 }, { status: 429 }],
    [{ kind: 'updateRequired' }, { status: 426 }],
    [{ kind: 'lostSession' }, { url: expect.stringContaining('login/zadudozaz_login') }],
    [{ kind: 'idleTimeout' }, { body: { errors: ['idle_timeout_session_expired'] } }],
  ] as const)('meets the named calls as often as asked: %o', async (fault, expected) => {
    // Signs in before the fault is added, so that the fault can't meet the sign-in.
    const visitor = await signedIn();
    cloud.faults.add({ ...fault, path: '/api/v1/organizations', count: 1 });
    // Another path stays untouched and doesn't use up the count. The one call that matches does,
    // so the last request succeeds with the same visitor: even `lostSession` and `idleTimeout`
    // just pretend that the session has ended.
    expect((await visitor.get('/users')).status).toBe(200);
    expect(await visitor.get('/api/v1/organizations')).toMatchObject(expected);
    expect((await visitor.get('/api/v1/organizations')).status).toBe(200);
  });

  it('cuts a connection', async () => {
    const visitor = await signedIn();
    // Without a `path`, the fault isn't tied to one address. No HTTP answer arrives, so `fetch`
    // rejects instead of returning a status.
    cloud.faults.add({ kind: 'cut', count: 1 });
    await expect(visitor.get('/users')).rejects.toThrow();
  });
});

describe('the web app', () => {
  // The second path has no file in `webRoot` and gets the page all the same, whereas a missing
  // file with an extension gives 404. `%2f` keeps `fetch` from resolving the `..` before sending,
  // so the server receives the path as written.
  it.each([
    ['/', 200],
    ['/verify_email?token=1', 200],
    ['/missing.js', 404],
    ['/..%2f..%2fetc%2fpasswd.txt', 404],
  ])('serves %s with %i', async (path, status) => {
    expect((await fetch(`${cloud.url}${path}`)).status).toBe(status);
  });

  it('packs a page and knows when the browser has it', async () => {
    const first = await fetch(cloud.url, { headers: { 'Accept-Encoding': 'br' } });
    expect(first.headers.get('content-encoding')).toBe('br');
    // Sends the tag of the first answer back, by which the server sees that the page hasn't
    // changed and can leave out the body.
    const again = await fetch(cloud.url, { headers: { 'If-None-Match': first.headers.get('etag') ?? '' } });
    expect(again.status).toBe(304);
  });
});
