/*
 * Edits the settings of one or more ports of a switch through a single draft. `useEditSwitchPort`
 * supplies the draft, `edit` for partial changes, and `hasOwn`, which tells the form when to show
 * a text for multiple values. Link speed, VLAN and the MAC allow list are edited on screens of
 * their own, which get `edit` or a wrapper around it and so change the same draft. The front panel
 * and the affected ports are shown even before the draft is there.
 */
import { DisclosureRow } from '@korrin/components/DisclosureRow';
import { DropDownRow } from '@korrin/components/DropDownRow';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton } from '@korrin/components/headerButtons';
import { KvoRowSeparator } from '@korrin/components/KvoRowSeparator';
import { KvoTextInput } from '@korrin/components/KvoTextInput';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { SummaryListHeading } from '@korrin/components/SummaryListHeading';
import { SwitchRow } from '@korrin/components/switchRows';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useLayoutEffect, useState } from 'react';
import { AffectedPorts } from './AffectedPorts';
import { linkNegotiationChoice } from './portChoices';
import { SwitchFront } from './SwitchFront';
import type { SwitchPortSettingsParams } from './SwitchPortEditWrapper';
import { parseSwitchPortIds } from './switchPortIds';
import { useEditSwitchPort } from './switchPortQueries';
import { TagsInputCard } from './TagsInputCard';

/**
 * Keys for `t` are relative to this scope. Texts from elsewhere are read through `I18n` with their
 * full key.
 */
const t = makeTranslator({ scope: 'PORTS.SETTINGS' });

/** Edits one port of a switch, or several at once. */
export const SwitchPortSettingsScreen = ({
  serialNumber,
  portIds: storeIds,
  onDismiss,
}: SwitchPortSettingsParams) => {
  const navigation = useScreenNavigation();
  // The ids are parsed once, when the screen mounts, and the array then stays the same through
  // later renders. New `portIds` in the params therefore don't change which ports are being
  // edited.
  const [portIds] = useState(() => parseSwitchPortIds(storeIds));
  const { editor, port, draft, edit, hasOwn } = useEditSwitchPort(serialNumber, portIds, {
    onSaved: onDismiss,
  });
  useEditorHeader(editor, { LeaveButton: CancelButton });

  // A name is offered for a single port only, as the same name would otherwise go to all the
  // chosen ports.
  const isSingle = portIds.length === 1;
  // Also the placeholder of the name field. Emptied text is passed to `edit` as `null`, not as an
  // empty string.
  const defaultName = I18n.t('PORTS.NUMBER', { port_number: portIds[0] });
  // Reads the name from `port` and not from `draft`, so the title doesn't follow the typing. With
  // three ports, the title is the number 3 and the word for ports.
  const title = isSingle ? port?.name || defaultName : `${portIds.length} ${I18n.t('PORTS_WORD')}`;
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);

  // Stands in for a value that can't be shown as one. The switches for enabled and PoE show it
  // when the draft has `undefined` for them.
  const various = t('MULTIPLE_VALUES');
  // Set whenever the ports aren't exactly one, and then it takes the place of the link speed and
  // the VLAN mode, whatever the draft contains.
  const several = isSingle ? undefined : various;
  // A type other than `trunk`, or none, is described as access. The row for the MAC allow list is
  // stricter and needs the type to be exactly `access`.
  const vlanMode = draft?.type === 'trunk' ? 'TRUNK' : 'ACCESS';
  return (
    <EditorScreen editor={editor}>
      <SwitchFront serialNumber={serialNumber} selectedPorts={portIds} hidePortStatusIcons />
      <AffectedPorts serialNumber={serialNumber} portIds={storeIds.map(String)} />
      {port && draft && (
        <>
          <SummaryListHeading>{t('SETTINGS')}</SummaryListHeading>
          {isSingle && (
            <SummaryCard heading={t('NAME')}>
              <KvoTextInput
                accessibilityLabel={t('NAME')}
                value={draft.name ?? ''}
                placeholder={defaultName}
                onChangeText={(name) => edit({ name: name || null })}
              />
            </SummaryCard>
          )}
          <SwitchRow
            value={draft.enabled}
            subtitle={draft.enabled === undefined ? various : t('ENABLED.DESCRIPTION')}
            onValueChange={(enabled) => edit({ enabled })}
          >
            {t('ENABLED.TITLE')}
          </SwitchRow>
          <TagsInputCard
            title={I18n.t('PORTS.PORT_TAGS.TITLE')}
            placeholder={hasOwn.tags ? various : I18n.t('PORTS.PORT_TAGS.PLACEHOLDER')}
            tags={draft.tags}
            onUpdate={(tags) => edit({ tags })}
          />
          <DropDownRow title={t('ADVANCED_SETTINGS')} testID="ADVANCED_SETTINGS_ROW">
            <SwitchRow
              value={draft.poeEnabled}
              subtitle={draft.poeEnabled === undefined ? various : t('POE.DESCRIPTION')}
              onValueChange={(poeEnabled) => edit({ poeEnabled })}
            >
              {t('POE.TITLE')}
            </SwitchRow>
            <KvoRowSeparator withTableStyle />
            <DisclosureRow
              subtitle={several ?? draft.linkNegotiation}
              onPress={() =>
                navigation.navigate('Selection', {
                  ...linkNegotiationChoice(port, draft, edit),
                  title: I18n.t('PORTS.LINK_SPEED'),
                })
              }
            >
              {t('LINK_SPEED')}
            </DisclosureRow>
            <KvoRowSeparator withTableStyle />
            <DisclosureRow
              subtitle={several ?? t(`SWITCH_PORT_VLAN.DESCRIPTION.${vlanMode}`)}
              onPress={() => navigation.navigate('SwitchPortsVlan', { port: draft, portIds, onSave: edit })}
            >
              {t('SWITCH_PORT_VLAN.TITLE')}
            </DisclosureRow>
            {draft.type === 'access' && (
              <DisclosureRow
                subtitle={hasOwn.macAllowList ? various : undefined}
                onPress={() =>
                  navigation.navigate('MACAllowList', {
                    macAllowList: draft.macAllowList,
                    hasOthers: hasOwn.macAllowList,
                    portIds,
                    // A result without a list becomes an empty list, so the draft gets an array in
                    // either case.
                    onSave: ({ macAllowList = [] }) => edit({ macAllowList }),
                  })
                }
              >
                {t('SWITCH_PORT_ALLOW_LIST.TITLE')}
              </DisclosureRow>
            )}
          </DropDownRow>
        </>
      )}
    </EditorScreen>
  );
};
