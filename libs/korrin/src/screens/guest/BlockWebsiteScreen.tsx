/*
 * Adds a blocked website or edits the address of an existing one. The parameters select the list
 * and the rule, and the draft holds just the address. Saving passes a callback to
 * `useChangeBlockedSites`, which receives the current rules and returns the new list, or throws if
 * the address is already there. A ref remembers the rule of the last attempt, so that a repeated
 * save recognises its own entry.
 */
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton, CloseButton } from '@korrin/components/headerButtons';
import { InputRow } from '@korrin/components/InputRow';
import { KvoText } from '@korrin/components/KvoText';
import { useEditor } from '@korrin/components/useEditor';
import { SPACING } from '@korrin/domain/constants';
import { deviceName } from '@korrin/domain/deviceModels';
import { isString } from '@korrin/domain/guards';
import { isEntrySent, withEntry } from '@korrin/domain/sameContent';
import { getSsidNameFromNum, hasDuplicateUrls } from '@korrin/domain/ssidHelpers';
import { isValidUrl } from '@korrin/domain/units';
import { makeTranslator } from '@korrin/i18n/scoped';
import { platformSelect } from '@korrin/platform/build';
import { useAppSelector } from '@korrin/store/hooks';
import { qzDeviceSelector } from '@korrin/store/selectors/devices';
import { slimSsidsSelector } from '@korrin/store/selectors/ssids';
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { BlockScopeHeader } from './BlockScopeHeader';
import { type BlockedSite, useBlockedSites, useChangeBlockedSites } from './blockedSites';

const t = makeTranslator({ scope: 'BLOCK_CONTENT' });

const keyboardType = platformSelect({ android: 'email-address', ios: 'url', web: 'default' } as const);

export interface BlockWebsiteParams {
  /** The Wi-Fi network in which to block the website. Ignored if `isQZ` is true. */
  ssidNumber?: number;
  /** True to block the website in the whole site. */
  isQZ?: boolean;
  /** The index of the rule to change; `undefined` for a new rule. */
  ruleNumber?: number;
}

/** Blocks a website in one Wi-Fi network or in the whole site. */
export const BlockWebsiteScreen = ({ ssidNumber, isQZ = false, ruleNumber }: BlockWebsiteParams) => {
  // From here on, `undefined` stands for the whole site.
  const scope = isQZ ? undefined : ssidNumber;
  const gateway = useAppSelector(qzDeviceSelector);
  const ssids = useAppSelector(slimSsidsSelector);
  const { data } = useBlockedSites(scope);
  const change = useChangeBlockedSites();
  // Keeps the rule as it was when this screen was opened, even if the list changes.
  const [rule] = useState(ruleNumber === undefined ? undefined : data?.rules[ruleNumber]);
  // The rule of the latest save, kept even if that save failed. A ref survives renders without
  // causing one.
  const sent = useRef<BlockedSite>(undefined);

  const editor = useEditor({
    stored: { url: isString(rule?.value) ? rule.value : '' },
    check: ({ url }) => (isValidUrl(url) ? undefined : t('INVALID_URL', { url })),
    save: ({ url }) =>
      change(scope, (current) => {
        // Read before `sent.current` is overwritten below, because both the filter and `withEntry`
        // need the rule of the previous attempt.
        const earlier = sent.current;
        // If the previous attempt reached the cloud and just its answer was lost, its rule is
        // already in the list. Without this filter, trying again would be refused as a duplicate.
        const others = current.filter((other) => !isEntrySent(other, earlier));
        // Checks the list that `change` hands over, not the one on the screen, which may be older.
        if (hasDuplicateUrls(url, others)) {
          const name = scope === undefined ? deviceName(gateway ?? {}) : getSsidNameFromNum(scope, ssids);
          throw new Error(t('DUPLICATE_WEBSITE', { name }));
        }
        const blocked: BlockedSite = { policy: 'deny', type: 'host', value: url };
        // Recorded before the list is returned, so it is known even if the request then fails.
        sent.current = blocked;
        // Passes the opened rule along with its index, since the index may belong to another rule
        // once the list has changed.
        return withEntry(current, blocked, { opened: rule, place: ruleNumber, sent: earlier });
      }),
  });
  const { draft, edit, isChanged } = editor;
  // Also called by the keyboard's submit key below, so both ways of saving go through the header's
  // function. An empty address can't be saved.
  const save = useEditorHeader(
    { ...editor, canSave: editor.canSave && draft?.url !== '' },
    { LeaveButton: rule && !isChanged ? CloseButton : CancelButton },
  );
  return (
    <EditorScreen editor={editor}>
      <KvoText textStyle="secondary" screenStyles={styles.note}>
        {t('SUBDOMAINS')}
      </KvoText>
      <BlockScopeHeader ssidNumber={scope} />
      <InputRow
        value={draft?.url}
        placeholder={t('BLOCK_WEBSITE_PLACEHOLDER')}
        keyboardType={keyboardType}
        returnKeyType="go"
        onChangeText={(url) => edit({ url: url.trim() })}
        onSubmitEditing={save}
      >
        {t('WEBSITE_URL')}
      </InputRow>
    </EditorScreen>
  );
};

const styles = StyleSheet.create({ note: { margin: SPACING.default } });

export default BlockWebsiteScreen;
