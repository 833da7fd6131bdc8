/**
 * Describes how the traffic splits by application and derives the counter sets from the same list,
 * so a new row also appears under set 19. The shares add up to 1, so raising one means lowering
 * another. Each `key` must be unique, because a repeated one would overwrite the earlier rule.
 */
interface Application {
  key: string;
  name: string;
  group?: string;
  /** The application's share of the traffic, from 0 to 1. */
  share: number;
}

/** The applications that cause the café's traffic. */
export const applications: Application[] = [
  { key: '101', name: 'Reelbox', group: 'Video', share: 0.31 },
  { key: '102', name: 'Clipstream', group: 'Video', share: 0.14 },
  { key: '103', name: 'Chatterbird', group: 'Social web & photo sharing', share: 0.13 },
  { key: '104', name: 'Miscellaneous secure web', share: 0.12 },
  { key: '105', name: 'Miscellaneous web', share: 0.07 },
  { key: '106', name: 'Tonwerk Radio', group: 'Music', share: 0.08 },
  { key: '107', name: 'Parcelbox', group: 'File sharing', share: 0.06 },
  { key: '108', name: 'Postkutsche', group: 'Email', share: 0.04 },
  { key: '109', name: 'Roundtable Calls', group: 'VoIP & video conferencing', share: 0.03 },
  { key: '110', name: 'DNS', share: 0.02 },
];

/**
 * `group` is left out where there is none: key `104` gives only `guid` `application-104` and the
 * name.
 */
const rules = (list: Application[]) =>
  Object.fromEntries(
    list.map(({ key, name, group }) => [
      key,
      { guid: `application-${key}`, name, ...(group ? { group } : {}) },
    ]),
  );

export const counterSets = {
  19: { name: 'Applications', rules: rules(applications) },
  20: { name: 'Hosts', rules: {} },
  21: { name: 'Ports', rules: {} },
  31: { name: 'Custom', rules: {} },
};
