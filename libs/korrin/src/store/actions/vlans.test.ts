/*
 * Checks the VLAN and firewall actions against a store whose network answers come from a table
 * keyed by method and path. Tests edit that table, sometimes while an action is running, to play
 * the cloud or another administrator, and then look at the requests that were sent. Rule lists are
 * compared in order, since the first matching rule decides.
 */
import { type Answers, openActionStore } from '@test/actionStore';
import { afterEach, describe, expect, test, vi } from 'vitest';
import { ActionTypes } from '../actionTypes';

afterEach(() => vi.unstubAllGlobals());

/**
 * Selects organization 11 and network N_1, because actions called without a network id take the
 * current one from the store.
 */
const open = async (answers: Answers) => {
  const store = await openActionStore({}, answers, async () => ({
    ...(await import('./vlans')),
    ...(await import('../session')),
  }));
  store.dispatch(store.setCurrentOrganization('11'));
  store.dispatch(store.setCurrentNetwork('N_1'));
  return store;
};

describe('VLAN security', () => {
  const FIREWALL = '/api/v1/networks/N_1/appliance/firewall/l3FirewallRules';
  // Has to equal what `securityRules` builds, field by field, as the tests compare whole request
  // bodies.
  const own = (destCidr: string) => ({
    comment: 'Secure network',
    policy: 'deny',
    protocol: 'any',
    destPort: 'any',
    destCidr,
    srcPort: 'any',
    srcCidr: '10.1.0.0/24',
    syslogEnabled: false,
  });
  const ownRules = [own('192.168.0.0/16'), own('172.16.0.0/12'), own('10.0.0.0/8')];
  const printer = { ...own('10.9.9.9/32'), comment: 'Printer', policy: 'allow' };
  const titled = { ...printer, comment: 'Default rule' };
  // The action drops this closing rule before it changes a list, so no expected body contains it.
  // `titled` has the same comment but belongs to the administrator and has to survive.
  const fallback = { comment: 'Default rule', policy: 'allow' };
  const vlan = { name: 'Tills', applianceIp: '10.1.0.1', reservedIpRanges: [], fixedIpAssignments: {} };

  const VLANS = 'GET /api/v1/networks/N_1/appliance/vlans';
  const vlansWith = (subnet: string) => [
    { ...vlan, id: 20, subnet },
    { ...vlan, id: 30, subnet: '10.3.0.0/24' },
  ];

  /** Opens a store with an outdated copy of the rules, which is empty. */
  const openWith = async (rules: object[]) => {
    // These answers don't follow what is written: after a PUT, the GET still returns the first
    // rules. Tests in which the list is read again after a write replace the entry in `answers`
    // themselves.
    const answers: Answers = { [`GET ${FIREWALL}`]: { rules }, [`PUT ${FIREWALL}`]: { rules } };
    const store = await open(answers);
    const meta = { networkId: 'N_1' };
    store.dispatch({ type: ActionTypes.GET_L3_FIREWALL_RULES_SUCCESS, response: { rules: [] }, meta });
    return { ...store, answers };
  };

  test('adds its rules behind those that the cloud holds by then', async () => {
    const { dispatch, addVlanSecurity, sent } = await openWith([printer, fallback]);
    await dispatch(addVlanSecurity('10.1.0.0/24'));
    // Only the cloud's list has `printer`, not the store's copy, so finding it here shows that the
    // list was read anew.
    expect(sent.at(-1)?.body).toEqual({ rules: [printer, ...ownRules] });
  });

  test.each(['Any', '10.1.0.0/24', '192.168.0.0/16, 10.0.0.0/8'])(
    'adds them before a rule that allows everything from %s, behind which none would count',
    async (srcCidr) => {
      const all = { ...own('any'), comment: 'Allow all', policy: 'allow', srcCidr };
      // The security rules are there already, but behind `all`, where they don't count. Only
      // `printer` counts, so the three rules are added after it, and their old copies behind `all`
      // are dropped.
      const { dispatch, addVlanSecurity, sent } = await openWith([printer, all, ...ownRules, fallback]);
      await dispatch(addVlanSecurity('10.1.0.0/24'));
      expect(sent.at(-1)?.body).toEqual({ rules: [printer, ...ownRules, all] });
    },
  );

  test('two changes at once are made one after the other', async () => {
    const { dispatch, addVlanSecurity, removeVlanSecurity, calls } = await openWith([printer, ...ownRules]);
    await Promise.all([
      dispatch(removeVlanSecurity('10.1.0.0/24')),
      dispatch(addVlanSecurity('10.2.0.0/24')),
    ]);
    // The second GET has to follow the first PUT. If both lists were read first, the second PUT
    // would replace the whole list and undo the first change.
    const change = [`GET ${FIREWALL}`, 'POST /mobile/token', `PUT ${FIREWALL}`];
    expect(calls()).toEqual([...change, ...change]);
  });

  test('takes its own rules away and leaves those of the administrator', async () => {
    const { dispatch, removeVlanSecurity, sent } = await openWith([printer, ...ownRules, titled, fallback]);
    await dispatch(removeVlanSecurity('10.1.0.0/24'));
    expect(sent.at(-1)?.body).toEqual({ rules: [printer, titled] });
  });

  test('rules follow a VLAN that had a whole private range, and what isolates another one stays', async () => {
    const { dispatch, moveFirewallRules, sent, answers } = await openWith([
      ...ownRules,
      own('192.168.0.0/16,10.1.0.0/24'),
    ]);
    answers[VLANS] = vlansWith('10.7.0.0/24');
    await dispatch(moveFirewallRules(['192.168.0.0/16'], '10.7.0.0/24', 'N_1'));
    expect(sent.at(-1)?.body).toEqual({ rules: [...ownRules, own('10.7.0.0/24,10.1.0.0/24')] });
  });

  test.each(['10.1.0.0/24', '10.1.0.0/25'])(
    'rules stay with the VLAN that has moved to %s since',
    async (subnet) => {
      const { dispatch, moveFirewallRules, calls, answers } = await openWith([...ownRules, printer]);
      answers[VLANS] = [...vlansWith('10.2.0.0/24'), { ...vlan, id: 40, subnet }];
      await dispatch(moveFirewallRules(['10.1.0.0/24'], '10.2.0.0/24', 'N_1'));
      expect(calls()).not.toContain(`PUT ${FIREWALL}`);
    },
  );

  test('a VLAN that a colleague has moved meanwhile stays there, with its rules', async () => {
    const { dispatch, moveVlan, answers } = await openWith([printer]);
    answers[VLANS] = vlansWith('10.5.0.0/24');
    const move = vi.fn();
    const place = { networkId: 'N_1', from: '10.1.0.0/24', to: '10.2.0.0/24' };
    await expect(dispatch(moveVlan(place, move))).rejects.toThrow(/^Somebody has changed/);
    expect(move).not.toHaveBeenCalled();
  });

  test('adds no rule twice', async () => {
    const { dispatch, addVlanSecurity, sent } = await openWith([ownRules[1], printer]);
    await dispatch(addVlanSecurity('10.1.0.0/24'));
    // The rule that was there keeps its place before `printer`, and the two missing ones follow.
    expect(sent.at(-1)?.body).toEqual({ rules: [ownRules[1], printer, ownRules[0], ownRules[2]] });
  });

  test.each([
    ['puts them back', [printer, ...ownRules], 2],
    ['leaves a VLAN without them as it was', [printer], 0],
  ])('when the work without the rules fails, it %s', async (_, rules, writes) => {
    const { dispatch, withoutVlanSecurity, sent, answers } = await openWith(rules);
    const work = async () => {
      // This is the list as the removal left it. Because nobody has changed it since, `putBack`
      // writes the saved list whole, which keeps the old order.
      answers[`GET ${FIREWALL}`] = { rules: [printer] };
      throw new Error('The VLAN is in use');
    };
    await expect(dispatch(withoutVlanSecurity('10.1.0.0/24', work))).rejects.toThrow('The VLAN is in use');
    const lists = sent.filter(({ call }) => call === `PUT ${FIREWALL}`).map(({ body }) => body);
    // `writes` cuts the expected bodies: 2 stands for the removal and the restored list. With 0,
    // the VLAN had no security rules, so the list is neither changed nor put back.
    expect(lists).toEqual([{ rules: [printer] }, { rules: [printer, ...ownRules] }].slice(0, writes));
  });

  const at = (srcCidr: string, rules: object[]) => rules.map((rule) => ({ ...rule, srcCidr }));
  const both = [...ownRules, printer].flatMap((rule) => [rule, ...at('10.2.0.0/24', [rule])]);
  test.each([
    ['stays', vlansWith('10.1.0.0/24'), [...ownRules, printer]],
    ['has moved all the same', vlansWith('10.2.0.0/24'), both],
    ['can’t be asked for', new Response('', { status: 500 }), both],
  ])('rules hold wherever a VLAN is when its move fails: it %s', async (_, after, rules) => {
    const { dispatch, moveVlan, moveFirewallRules, sent, answers } = await openWith([...ownRules, printer]);
    const written = () => sent.findLast(({ call }) => call === `PUT ${FIREWALL}`)?.body;
    answers[VLANS] = vlansWith('10.1.0.0/24');
    const place = { networkId: 'N_1', from: '10.1.0.0/24', to: '10.2.0.0/24' };
    const move = async () => {
      // The twins have to be saved before the move starts, so that no moment is left without rules
      // for the new subnet.
      expect(written()).toEqual({ rules: both });
      answers[`GET ${FIREWALL}`] = written();
      answers[VLANS] = after;
      throw new Error('Network error');
    };
    // When the VLANs can't be read either, the error names both reasons. `toThrow` with a string
    // only checks that the message contains it.
    await expect(dispatch(moveVlan(place, move))).rejects.toThrow('Network error');
    expect(written()).toEqual({ rules });
    answers[`GET ${FIREWALL}`] = written();
    answers[VLANS] = vlansWith(place.to);
    await dispatch(moveFirewallRules([place.from], place.to, 'N_1'));
    // From pairs or from the old rules alone, the later call ends with the same four rules, since
    // a moved rule that equals its twin is dropped.
    expect(written()).toEqual({ rules: at(place.to, [...ownRules, printer]) });
  });

  test('a move that fails leaves the rules that were there for the new subnet in their order', async () => {
    const [deny] = ownRules;
    const wanted = at('10.2.0.0/24', [printer, deny]);
    // The twin of `deny` equals the last rule, so adding it and removing duplicates gives `deny`,
    // its twin, `printer`. Merely filtering twins out afterwards would leave the new subnet's
    // `deny` before its `printer`, so the saved list has to be restored.
    const rules = [deny, ...wanted];
    const { dispatch, moveVlan, sent, answers } = await openWith(rules);
    const written = () => sent.findLast(({ call }) => call === `PUT ${FIREWALL}`)?.body;
    answers[VLANS] = vlansWith('10.1.0.0/24');
    const move = async () => {
      answers[`GET ${FIREWALL}`] = written();
      throw new Error('Refused');
    };
    const place = { networkId: 'N_1', from: '10.1.0.0/24', to: '10.2.0.0/24' };
    await expect(dispatch(moveVlan(place, move))).rejects.toThrow('Refused');
    expect(written()).toEqual({ rules });
  });

  test('no rule is touched when a VLAN stays in its subnet', async () => {
    // The repeated `printer` reveals a needless change: `eachOnce` would drop the second one and
    // so cause a PUT.
    const { dispatch, moveVlan, moveFirewallRules, calls, answers } = await openWith([
      printer,
      printer,
      ...at('10.3.0.0/24, 10.1.0.0/24', [printer]),
    ]);
    answers[VLANS] = vlansWith('10.1.0.0/24');
    const place = { networkId: 'N_1', from: '10.1.0.0/24', to: '10.1.0.0/24' };
    await dispatch(moveVlan(place, async () => {}));
    await dispatch(moveFirewallRules([place.from], place.to, 'N_1'));
    expect(calls()).not.toContain(`PUT ${FIREWALL}`);
  });

  test('a change that still waits for its turn when the user signs out is not made', async () => {
    const { dispatch, removeVlanSecurity, sent } = await openWith([printer, ...ownRules, fallback]);
    dispatch({ type: 'ORG_CHOSEN' });
    // Both changes are bound to the session as soon as they are dispatched, before `WIPE_REDUX`.
    // Choosing an organization again doesn't revive them, and not even a GET is sent.
    const changes = ['10.1.0.0/24', '10.2.0.0/24'].map((subnet) => dispatch(removeVlanSecurity(subnet)));
    dispatch({ type: 'WIPE_REDUX' });
    dispatch({ type: 'ORG_CHOSEN' });
    expect((await Promise.allSettled(changes)).map(({ status }) => status)).toEqual(['rejected', 'rejected']);
    expect(sent).toEqual([]);
  });

  test.each([
    ['refused', {}, 'No such path'],
    ['without rules', { [`GET ${FIREWALL}`]: {} }, 'Something bad happened'],
  ])('changes nothing while the answer is %s', async (_, answers, reason) => {
    const { dispatch, removeVlanSecurity, calls } = await open(answers);
    // The second attempt shows that a failed change doesn't block the ones after it. Both end at
    // the GET, before a token is requested.
    for (const _try of ['first', 'again']) {
      await expect(dispatch(removeVlanSecurity('10.1.0.0/24'))).rejects.toContain(reason);
    }
    expect(calls()).toEqual([`GET ${FIREWALL}`, `GET ${FIREWALL}`]);
  });
});

describe('a changed VLAN id', () => {
  const BATCHES = 'POST /api/v1/organizations/11/actionBatches';

  test('is a removal and a creation in one batch', async () => {
    const { dispatch, changeVlanId, sent } = await open({ [BATCHES]: { actions: [] } });
    await dispatch(changeVlanId(20, { id: 30 }));
    expect(sent.at(-1)?.body).toEqual({
      confirmed: true,
      synchronous: true,
      actions: [
        { resource: '/networks/N_1/appliance/vlans/20', operation: 'destroy' },
        { resource: '/networks/N_1/appliance/vlans', operation: 'create', body: { id: 30 } },
      ],
    });
  });

  test.each([
    [['Taken', 'Too large'], 'Taken, Too large'],
    [undefined, undefined],
  ])('is refused with the errors %j', async (errors, reason) => {
    // The request itself succeeds, and the refusal is only in the answer's `status`. So the
    // success action is dispatched, yet the promise rejects with the joined errors, or with
    // undefined if there are none.
    const { dispatch, changeVlanId, types } = await open({ [BATCHES]: { status: { failed: true, errors } } });
    await expect(dispatch(changeVlanId(20, { id: 30 }))).rejects.toBe(reason);
    expect(types()).toContain(ActionTypes.CHANGE_VLAN_ID_SUCCESS);
  });
});
