import { refreshAfter } from '@korrin/api/queries';
import { useChangeApplianceL7FirewallRules } from '@korrin/api/resources/applianceFirewall';
import { useChangeSsidL7FirewallRules } from '@korrin/api/resources/ssidPolicies';
import { useConfiguredLumoSsids } from '@korrin/api/resources/ssids';
import { useScreenParams } from '@korrin/components/navigation';
import { useEditorHeader } from '@korrin/components/newer/editorHeader';
import { useDeletion } from '@korrin/components/useDeletion';
import { useEditor } from '@korrin/components/useEditor';
import { Button } from '@korrin/design/Button';
import { Form } from '@korrin/design/form';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { SSIDRowList } from '@korrin/design/shared/SSIDRowList';
import { Text } from '@korrin/design/Text';
import { showToast } from '@korrin/design/toast';
import { showDeleteConfirmAlert, showOkayAlert } from '@korrin/domain/dialogs';
import { errorMessageParser } from '@korrin/domain/failures';
import { isValidUrl, toList } from '@korrin/domain/units';
import { makeTranslator } from '@korrin/i18n/scoped';
import { ALL_SSIDS, useCurrentNetworkId } from '@korrin/store/session';
import { useRef } from 'react';
import { block, isBlocked, unblock, websiteName } from './blockedWebsites';
import { useHasProduct } from './useHasProduct';
import { useChangeRuleList } from './useRuleLists';

const t = makeTranslator({ scope: 'BLOCK_CONTENT' });
const webBlocking = makeTranslator({ scope: 'SSID_SCREEN.TABS.PREFERENCES.WEB_BLOCKING' });

export interface BlockWebsiteParams {
  isAdd: boolean;
  /** The gateway blocks the website for the whole site. */
  isConfiguredEverywhere: boolean;
  /** The places where the edited website is blocked: numbers of Wi-Fi networks, or `ALL_SSIDS` for the gateway. */
  ssidNumbers?: number[];
  url?: string;
}

/** The former URL is always valid. It may come from the console, which allows URLs that this form refuses. */
const urlRules = (former: string) => ({
  required: t('EMPTY_URL'),
  validate: (url: string) => url === former || isValidUrl(url.trim()) || t('INVALID_URL', { url }),
});

/** Waits for all writes. If any have failed, throws one error that gives the reasons. */
const settle = async (writes: Promise<void>[]): Promise<void> => {
  const results = await Promise.allSettled(writes);
  const reasons = results.flatMap((result) =>
    result.status === 'rejected' ? [errorMessageParser(result.reason, ', ')] : [],
  );
  if (reasons.length > 0) throw new Error([...new Set(reasons)].join('\n'));
};

/** Returns a function that blocks a website at the wanted places (SSIDs or the gateway), and lifts its old blocks elsewhere. */
const useBlockings = (
  { isAdd, isConfiguredEverywhere, ssidNumbers = [], url = '' }: BlockWebsiteParams,
  isDeleted: (place: number) => boolean,
) => {
  const change = useChangeRuleList();
  // The blocked URL by place. Updated after every write, so that a retry continues where the failed attempt has ended.
  const blockings = useRef(
    new Map(
      isAdd
        ? []
        : [...(isConfiguredEverywhere ? [ALL_SSIDS] : []), ...ssidNumbers].map((place) => [place, url]),
    ),
  );
  /** Returns the newly wanted places where the website was already blocked. */
  return async (website: string, wanted: readonly number[]): Promise<number[]> => {
    const known = blockings.current;
    const duplicates: number[] = [];
    try {
      // Until this has succeeded the website stays blocked where it was.
      await settle(
        wanted.map(async (place) => {
          await change(place, (rules) => {
            if (!known.has(place) && isBlocked(rules, website)) duplicates.push(place);
            return block(rules, website, known.get(place));
          });
          known.set(place, website);
        }),
      );
      await settle(
        [...known.keys()]
          .filter((place) => !wanted.includes(place) && !isDeleted(place))
          .map(async (place) => {
            await change(place, (rules) => unblock(rules, known.get(place)));
            known.delete(place);
          }),
      );
    } finally {
      await refreshAfter(useChangeApplianceL7FirewallRules, useChangeSsidL7FirewallRules);
    }
    return duplicates;
  };
};

/** Blocks a website for the whole site or for some Wi-Fi networks, or unblocks it. */
export const BlockWebsiteScreen = () => {
  const params = useScreenParams<'BlockWebsite'>();
  const { isAdd, isConfiguredEverywhere, ssidNumbers: formerNumbers = [], url = '' } = params;
  const { network, hasProduct } = useHasProduct();
  const hasGateway = hasProduct('appliance');
  const ssids = useConfiguredLumoSsids({ networkId: useCurrentNetworkId() });
  /** Whether a Wi-Fi network was deleted meanwhile. If it was ticked, it has no row any more, and can't be changed. */
  const isDeleted = (place: number) =>
    place !== ALL_SSIDS && ssids.data !== undefined && !ssids.data.some(({ number }) => number === place);
  const setBlockings = useBlockings(params, isDeleted);
  const chosenOf = (numbers: readonly number[] = []) => numbers.filter((number) => !isDeleted(number));

  const namesOf = (numbers: readonly number[]) =>
    (ssids.data ?? []).filter(({ number }) => numbers.includes(number)).map(({ name }) => name);
  const editor = useEditor({
    stored: { url, isConfiguredEverywhere, ssidNumbers: isConfiguredEverywhere ? [] : formerNumbers },
    reading: [network, ssids],
    savesUnchanged: true,
    save: async (draft) => {
      const website = draft.url === url ? url : draft.url.trim();
      if (hasGateway && draft.isConfiguredEverywhere) {
        await setBlockings(website, [ALL_SSIDS]);
        return;
      }
      const duplicates = await setBlockings(website, chosenOf(draft.ssidNumbers));
      if (duplicates.length > 0) {
        showOkayAlert(
          namesOf(duplicates)
            .map((name) => t('DUPLICATE_WEBSITE', { name }))
            .join('\n'),
        );
      }
      const added = namesOf(draft.ssidNumbers.filter((number) => !formerNumbers.includes(number)));
      if (added.length > 0) showToast(t('SUCCESS', { website: websiteName(website), ssids: toList(added) }));
    },
  });
  const deletion = useDeletion(() => setBlockings(url, []));
  const isEverywhere = hasGateway && Boolean(editor.draft?.isConfiguredEverywhere);
  // Without any place, saving would unblock the website without a question.
  const hasPlace = isEverywhere || chosenOf(editor.draft?.ssidNumbers).length > 0;
  useEditorHeader(
    { ...editor, canSave: editor.canSave && hasPlace && !deletion.isDeleting },
    { discardsChanges: true },
  );

  return (
    <Screen addDefaultPadding gap="md">
      <Text>{webBlocking('BLOCK_WEBSITE.DESCRIPTION')}</Text>
      <Form {...editor.form}>
        <Form.Input
          name="url"
          rules={urlRules(url)}
          aria-label={t('WEBSITE_URL')}
          placeholder={t('BLOCK_WEBSITE_PLACEHOLDER')}
          helperText={t('SUBDOMAINS')}
          inputMode="url"
          autoCapitalize="none"
          autoCorrect={false}
        />
        {hasGateway && (
          <List>
            <List.Item
              title={t('BLOCK_EVERYWHERE')}
              description={webBlocking('ALL_NETWORKS')}
              rightAccessory={<Form.Toggle name="isConfiguredEverywhere" />}
            />
          </List>
        )}
        {!isEverywhere && <SSIDRowList />}
      </Form>
      {!isAdd && (
        <Button
          kind="secondaryDestructive"
          text={t('REMOVE')}
          disabled={editor.isSaving}
          loading={deletion.isDeleting}
          onPress={() =>
            showDeleteConfirmAlert(
              t('DELETE_CONFIRM.TITLE', { domain: websiteName(url) }),
              t('DELETE_CONFIRM.SUBTITLE'),
              deletion.remove,
            )
          }
        />
      )}
    </Screen>
  );
};

export default BlockWebsiteScreen;
