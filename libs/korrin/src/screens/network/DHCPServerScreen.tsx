/*
 * Edits who hands out addresses in a VLAN and, while the gateway does, the list of DHCP options.
 * An option is edited on a screen of its own, which calls back into replace here. That changes
 * only the draft, and nothing is sent until this screen is saved. Saving lays the changes over the
 * newest VLAN and merges the options instead of overwriting them.
 */
import type { DHCPOption } from '@korrin/api/resources/vlans';
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { useScreenNavigation } from '@korrin/components/navigation';
import { RadioSelectionRow } from '@korrin/components/RadioSelectionRow';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { useEditor } from '@korrin/components/useEditor';
import { isSameContent } from '@korrin/domain/sameContent';
import { makeTranslator } from '@korrin/i18n/scoped';
import { DHCPHandling } from '@korrin/store/selectors/networkSettings';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useEffect, useRef } from 'react';
import { knownOptionFor, withOwnChanges } from './dhcpOptions';
import { useOpenedVlan } from './vlanChanges';

const t = makeTranslator({ scope: 'DHCP_SERVER' });

/**
 * A function, so that the labels are translated when the screen is drawn and not when the module
 * loads.
 */
const servers = () =>
  [
    {
      value: DHCPHandling.on as string,
      label: t('ADDRESS_DISTRIBUTION.SECURITY_GATEWAY'),
      context: 'runDHCPServer',
    },
    { value: DHCPHandling.off as string, label: t('ADDRESS_DISTRIBUTION.CUSTOM'), context: 'useOtherDHCP' },
  ] as const;

interface DhcpDraft {
  dhcpHandling: string;
  dhcpOptions: DHCPOption[];
}

/** Chooses whether the security gateway is the DHCP server of a VLAN, and which DHCP options it sends. */
const DHCPServerScreen = () => {
  const { navigate } = useScreenNavigation();
  const { query, changeVlan } = useOpenedVlan();
  const vlan = query.data;
  /** The options as they were before the user changed them. */
  const opened = useRef<readonly DHCPOption[]>([]);
  const editor = useEditor<DhcpDraft>({
    stored: vlan && {
      dhcpHandling: vlan.dhcpHandling || DHCPHandling.off,
      dhcpOptions: vlan.dhcpOptions ?? [],
    },
    reading: query,
    savesUnchanged: true,
    // The options are taken out of the changes because they need a merge, while the handling can
    // simply replace the newest one. If the list was opened as [A], the user added B and the
    // newest list is [A, C], the merge gets [A, C], [A] and [A, B], which is enough to see that B
    // is the user's addition. Unchanged options leave the newest list alone.
    save: (_, { dhcpOptions, ...changes }) =>
      changeVlan((newest) => ({
        ...newest,
        ...changes,
        ...(dhcpOptions && {
          dhcpOptions: withOwnChanges(newest.dhcpOptions ?? [], opened.current, dhcpOptions),
        }),
      })),
  });
  useEditorHeader(editor);
  const { draft, edit } = editor;
  // Moves the starting point forward only while the draft matches the stored list. Once the user
  // has changed an option, a newer list from a later read must not replace it, or the merge would
  // compare the changes with the wrong list.
  useEffect(() => {
    const stored = vlan?.dhcpOptions ?? [];
    if (isSameContent(draft?.dhcpOptions, stored)) opened.current = stored;
  }, [draft?.dhcpOptions, vlan?.dhcpOptions]);

  /** Finds the option by its content, because the list may have changed while the option was edited. */
  const replace = (option: DHCPOption | undefined, changed: DHCPOption[]) => {
    // Reads the form and not the draft: the option screen holds a callback from an earlier render,
    // whose draft may be out of date. The copy is needed because splice changes the array in
    // place.
    const dhcpOptions: DHCPOption[] = [...editor.form.getValues('dhcpOptions')];
    const place = dhcpOptions.findIndex((other) => isSameContent(other, option));
    // With [A, B], changing B replaces place 1, and deleting B passes no replacement, which leaves
    // [A]. An option that isn't found is added at the end, where there is nothing for splice to
    // remove. Of two equal options, the first is replaced.
    dhcpOptions.splice(place < 0 ? dhcpOptions.length : place, 1, ...changed);
    edit({ dhcpOptions });
  };
  // Without an option, onRemove is undefined too, so a new option can't be deleted before it has
  // been added.
  const open = (option?: DHCPOption) =>
    navigate('DHCPOption', {
      option,
      onSave: (changed) => replace(option, [changed]),
      onRemove: option && (() => replace(option, [])),
    });

  return (
    <EditorScreen editor={editor}>
      <DefaultHeader title={t('HEADER')} description={t('MESSAGE')} context="dhcpServer" />
      <RadioSelectionRow
        options={servers()}
        selectedValue={draft?.dhcpHandling}
        onSelect={(dhcpHandling) => edit({ dhcpHandling })}
      />
      {draft?.dhcpHandling === DHCPHandling.on && (
        <>
          <SectionListHeader withHorizontalMargin heading={t('OPTIONS')} onPress={() => open()} />
          {draft.dhcpOptions.map((option, place) => (
            <SimpleDisclosureRow
              key={place}
              subtitle={option.value}
              onPress={() => open(option)}
              disclosureIcon={<TavrinIcon name="edit" size="s" color={LEGACY_COLORS.secondaryButton} />}
            >
              {knownOptionFor(option.code).label}
            </SimpleDisclosureRow>
          ))}
        </>
      )}
    </EditorScreen>
  );
};

export default DHCPServerScreen;
