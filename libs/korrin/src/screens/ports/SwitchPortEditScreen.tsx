/*
 * Shows a form for the basic, VLAN and additional settings of one switch port. `useEditFirstPort`
 * supplies the port, a draft of it and `edit`; the controls read their values from the draft and
 * pass each change back to `edit` as an object with just the changed field. Saving and leaving
 * belong to `editor`, which both the header and `EditorScreen` receive. Settings with a list of
 * options open the `Selection` screen.
 */
import { DisclosureRow } from '@korrin/components/DisclosureRow';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { FormTextInput } from '@korrin/components/FormTextInput';
import { CancelButton } from '@korrin/components/headerButtons';
import { KvoRowSeparator } from '@korrin/components/KvoRowSeparator';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SummaryListHeading } from '@korrin/components/SummaryListHeading';
import { SwitchRow } from '@korrin/components/switchRows';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { StyleSheet } from 'react-native';
import { PortVlanConfig } from './PortVlanConfig';
import { linkNegotiationChoice, stpGuardChoice, stpGuardLabel } from './portChoices';
import type { SwitchPortSettingsParams } from './SwitchPortEditWrapper';
import { TagsInputCard } from './TagsInputCard';
import { useEditFirstPort } from './useEditFirstPort';

const t = makeTranslator({ scope: 'SWITCH_PORT_EDIT' });

/**
 * The enterprise app's port editor for the older layout, which that app never shows. Of several ports, only the first is edited.
 */
export const SwitchPortEditScreen = (params: SwitchPortSettingsParams) => {
  // The params for the `Selection` screen are built with `edit`, so an option chosen there can
  // reach the draft of this screen, which has to stay the single place where unsaved changes are
  // kept.
  const { navigate } = useScreenNavigation();
  // `port` and `draft` can both be missing, so the form is rendered only once the two are there.
  // Link negotiation needs both of them to build its choice, while the STP guard gets by with the
  // draft.
  const { editor, port, draft, edit } = useEditFirstPort(params);
  // The hook runs before the check for a port, so the header has its cancel button even while the
  // form is still empty.
  useEditorHeader(editor, { LeaveButton: CancelButton });
  return (
    <EditorScreen editor={editor}>
      {port && draft && (
        <>
          <SummaryListHeading>{t('BASIC')}</SummaryListHeading>
          <FormTextInput
            containerStyle={styles.field}
            title={t('NAME.TITLE')}
            placeholder={t('NAME.PLACEHOLDER')}
            value={draft.name ?? ''}
            onChangeText={(name) => edit({ name })}
          />
          <SwitchRow value={draft.enabled} onValueChange={(enabled) => edit({ enabled })}>
            {t('ENABLED')}
          </SwitchRow>
          <SwitchRow value={draft.poeEnabled} onValueChange={(poeEnabled) => edit({ poeEnabled })}>
            {t('POE')}
          </SwitchRow>
          <DisclosureRow
            subtitle={draft.linkNegotiation}
            onPress={() => navigate('Selection', linkNegotiationChoice(port, draft, edit))}
          >
            {t('LINK_NEGOTIATION.TITLE')}
          </DisclosureRow>
          <KvoRowSeparator />
          <PortVlanConfig port={draft} edit={edit} />
          <SummaryListHeading>{t('ADDITIONAL_CONFIGURATIONS')}</SummaryListHeading>
          <TagsInputCard
            title={t('TAGS.TITLE')}
            placeholder={t('TAGS.PLACEHOLDER')}
            tags={draft.tags}
            onUpdate={(tags) => edit({ tags })}
          />
          <SwitchRow
            value={draft.isolationEnabled}
            onValueChange={(isolationEnabled) => edit({ isolationEnabled })}
          >
            {t('ISOLATION')}
          </SwitchRow>
          <SwitchRow value={draft.rstpEnabled} onValueChange={(rstpEnabled) => edit({ rstpEnabled })}>
            {t('RSTP_GUARD')}
          </SwitchRow>
          <DisclosureRow
            subtitle={stpGuardLabel(draft.stpGuard)}
            onPress={() => navigate('Selection', stpGuardChoice(draft, edit))}
          >
            {t('STP_GUARD')}
          </DisclosureRow>
        </>
      )}
    </EditorScreen>
  );
};

const styles = StyleSheet.create({ field: { marginHorizontal: SPACING.default } });
