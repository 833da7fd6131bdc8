import { readNow } from '@korrin/api/changes';
import {
  type ApplianceSettings,
  useApplianceSettings,
  useUpdateApplianceSettings,
} from '@korrin/api/resources/appliance';
import { ContentSheet } from '@korrin/components/newer/ContentSheet';
import { EditSheet } from '@korrin/components/newer/EditSheet';
import { Waiting } from '@korrin/components/newer/Waiting';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { useBottomSheetModalMethods } from '@korrin/design/BottomSheet/shared';
import { makeTranslator } from '@korrin/i18n/scoped';
import { type Ref, useRef } from 'react';

const t = makeTranslator({ scope: 'HARDWARE_SETTINGS.DYNAMIC_DNS' });

interface DynamicDnsBottomSheetProps {
  ref?: Ref<BottomSheetMethods>;
  /** Absent while they are read. */
  applianceSettings?: ApplianceSettings;
  networkId: string;
}

/** Chooses the name under which the site is found from outside. */
export const DynamicDnsBottomSheet = ({ ref, applianceSettings, networkId }: DynamicDnsBottomSheetProps) => {
  const sheet = useRef<BottomSheetMethods>(null);
  useBottomSheetModalMethods(ref, sheet);
  const { mutateAsync } = useUpdateApplianceSettings();
  const save = async (prefix: string) => {
    // The other settings go along, and may have changed since they were shown.
    const current = await readNow(useApplianceSettings, { networkId });
    // Whoever chooses a name wants it to be found.
    await mutateAsync({ networkId, body: { ...current, dynamicDns: { enabled: true, prefix } } });
  };
  return (
    <ContentSheet ref={sheet}>
      {applianceSettings ? (
        <EditSheet
          title={t('TITLE')}
          label={t('VARAz3.INPUT_LABEL')}
          value={applianceSettings.dynamicDns.prefix}
          emptyError={t('VARAz3.PREFIX_EMPTY_ERROR')}
          hasReset
          onSave={save}
          onClose={() => sheet.current?.dismiss()}
        />
      ) : (
        <Waiting />
      )}
    </ContentSheet>
  );
};
