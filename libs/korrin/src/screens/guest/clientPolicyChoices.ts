/** Turns the policies of a client into a list to choose from, and the choice into what the app sends to the console. */

import { BASE_POLICIES } from '@korrin/domain/constants';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import type { PolicyChange } from '@korrin/store/actions/clients';

const t = makeTranslator({ scope: 'CLIENT_POLICIES' });

const NORMAL = '-1';
/**
 * This and `CUSTOM` serve as a status, as the `value` of a choice and as the `access` that is
 * sent, so changing one affects all three uses.
 */
const GROUP = 'group';
const CUSTOM = 'custom';
/**
 * Compared with the `type` of a policy entry, and also used as the key of the wired policy in
 * `custom_policy`.
 */
const WIRED = 'wired';

/** A policy of a client. It applies everywhere, or only in one scope, such as a Wi-Fi network. */
export interface ClientPolicyEntry {
  policy: string;
  /** Only set if the policy is for one scope. */
  type?: string;
  /**
   * Entries are matched to a Wi-Fi network by this name, whereas the data that is sent back
   * identifies the network by its number.
   */
  ssidName?: string;
}

export interface PolicyChoice {
  label: string;
  value: string;
  /**
   * Can be 0, so compare it with `undefined` and don't test whether it is truthy.
   */
  ssidNum?: number;
  selected?: boolean;
  /** Returns the text that this choice's row shows: what is selected in the list that the row opens. */
  renderDetail?: (entries: readonly PolicyChoice[]) => string | undefined;
  /**
   * The list that the row opens. Its `entries` are undefined as long as the SSIDs aren't
   * available.
   */
  next?: { title: string; singleChoice?: boolean; entries?: PolicyChoice[] };
}

interface Scopes {
  hasWireless?: unknown;
  hasWired?: unknown;
}
type Ssids = readonly { name: string; number: number; enabled: boolean }[];
type Entries = readonly ClientPolicyEntry[];

const isBase = ({ value }: PolicyChoice) => BASE_POLICIES.includes(value);
const selectedOf = (choices: readonly PolicyChoice[] = []) => choices.find(({ selected }) => selected);
const labelOfSelected = (choices: readonly PolicyChoice[]) => selectedOf(choices)?.label;

/** Returns a client's base policy (normal, allowed, blocked), "group" for a group policy, or "custom" for policies by scope. */
export const getPolicyStatus = (entries: Entries | null | undefined): string => {
  if (!Array.isArray(entries) || entries.length === 0) return NORMAL;
  const [{ policy, type }]: Entries = entries;
  // A single entry with a scope is custom too: `{ policy: '1', type: 'wired' }` gives "custom",
  // while `{ policy: '1' }` gives "1".
  if (entries.length > 1 || type) return CUSTOM;
  return BASE_POLICIES.includes(policy) ? policy : GROUP;
};

/**
 * Marks at most one choice, the first whose value equals the entry's policy, and leaves the given
 * list unchanged. Without an entry, or with a policy that isn't among the choices, the place is
 * -1, which matches no index, so nothing is marked.
 */
export const setSelected = (
  choices: readonly PolicyChoice[] = [],
  entry?: ClientPolicyEntry,
): PolicyChoice[] => {
  const place = entry ? choices.findIndex(({ value }) => value === entry.policy) : -1;
  return choices.map((choice, index) => (index === place ? { ...choice, selected: true } : choice));
};

/**
 * Base policies are left out because they have rows of their own. The first entry is read only for
 * the status "group", which `getPolicyStatus` returns just for a single entry without a scope.
 */
export const assembleGroupPolicy = (
  options: readonly PolicyChoice[],
  status: string,
  entries: Entries,
): PolicyChoice => ({
  label: t('GROUP.TITLE'),
  value: GROUP,
  renderDetail: labelOfSelected,
  next: {
    title: t('GROUP.CHOOSE'),
    singleChoice: true,
    entries: setSelected(
      options.filter((option) => !isBase(option)),
      status === GROUP ? entries[0] : undefined,
    ),
  },
});

export const assembleCustomPolicies = (
  options: readonly PolicyChoice[],
  status: string,
  entries: Entries,
  ssids: Ssids | null | undefined,
  { hasWired }: Scopes,
): PolicyChoice => {
  // Builds the row of one scope. The chosen policy is marked in the list below the row, and the
  // row itself counts as selected once something there is marked, which is what the outer row's
  // `renderDetail` counts.
  const scope = (
    choice: PolicyChoice,
    title: string,
    choices: readonly PolicyChoice[],
    isOfScope: (entry: ClientPolicyEntry) => boolean,
  ): PolicyChoice => {
    const next = setSelected(choices, status === CUSTOM ? entries.find(isOfScope) : undefined);
    return {
      ...choice,
      selected: selectedOf(next) !== undefined,
      renderDetail: labelOfSelected,
      next: { title, singleChoice: true, entries: next },
    };
  };
  // The wired row offers base policies only, while the Wi-Fi rows below offer group policies as
  // well.
  const wired = () =>
    scope(
      { label: I18n.t('PRODUCTS.appliance.full.one'), value: WIRED },
      t('WIRED.TITLE'),
      options.filter(isBase),
      ({ type }) => type === WIRED,
    );
  const wireless = (enabled: Ssids) =>
    enabled.map(({ name, number }) =>
      scope(
        { label: name, value: name, ssidNum: number },
        t('SSID.FOR', { ssid_name: name }),
        options,
        ({ ssidName }) => ssidName === name,
      ),
    );
  // Without `ssids` the whole list is undefined, including the wired row, which is different from
  // an empty list. Disabled SSIDs get no row.
  return {
    label: t('SSID.PER'),
    value: CUSTOM,
    renderDetail: (choices) =>
      t('SSID.ASSIGNED', { entries_count: choices.filter(({ selected }) => selected).length }),
    next: {
      title: t('SSID.CHOOSE'),
      entries: ssids
        ? [...(hasWired ? [wired()] : []), ...wireless(ssids.filter(({ enabled }) => enabled))]
        : undefined,
    },
  };
};

export const getAllPolicies = (
  options: Readonly<Record<string, { name: string }>>,
  entries: Entries,
  scopes: Scopes,
  ssids?: Ssids | null,
): { policies: PolicyChoice[]; status: string } => {
  // Object keys that look like array indexes come first in ascending order, which would put "-1"
  // behind them. Sorting by number gives -1, 0, 1, 102.
  const choices = Object.entries(options)
    .map(([value, { name }]) => ({
      value,
      label: BASE_POLICIES.includes(value) ? capitalizeFirstLetter(name) : name,
    }))
    .sort((a, b) => Number.parseInt(a.value, 10) - Number.parseInt(b.value, 10));
  // The group row appears only if there are options besides the base ones. No base choice is
  // marked as selected here, so the caller needs the returned `status` to know which one applies.
  const base = choices.filter(isBase);
  const status = getPolicyStatus(entries);
  return {
    policies: [
      ...base,
      ...(base.length < choices.length ? [assembleGroupPolicy(choices, status, entries)] : []),
      ...(scopes.hasWireless ? [assembleCustomPolicies(choices, status, entries, ssids, scopes)] : []),
    ],
    status,
  };
};

/** Returns what the app sends to the console to set the first of these choices. */
export const getPolicyFormData = ([chosen]: readonly PolicyChoice[]): Omit<PolicyChange, 'ids'> => {
  // The list must hold at least one choice. For a base policy the value that is sent comes from
  // the label, "Blocked" becoming "blocked", so changing these labels also changes the request.
  if (isBase(chosen)) return { access: chosen.label.toLowerCase() };
  const below = chosen.next?.entries ?? [];
  if (chosen.value === GROUP) return { access: GROUP, group_policy: selectedOf(below)?.value };
  // `??` keeps the SSID number 0, which `||` would discard. Scopes without a chosen policy are
  // left out and not sent as empty values.
  const scopes = below.flatMap(({ ssidNum, value, next }) => {
    const policy = selectedOf(next?.entries)?.value;
    const scope = ssidNum ?? (value === WIRED ? WIRED : undefined);
    return scope === undefined || policy === undefined ? [] : [[scope, policy]];
  });
  // With wired set to "1" and SSID 0 set to "102", this gives `{ wired: '1', 0: '102' }`.
  return { access: CUSTOM, custom_policy: Object.fromEntries(scopes) };
};
