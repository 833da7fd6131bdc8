/*
 * Offers a sheet with one text field for the prefix of the dynamic DNS name of a site. The field
 * is shown once the settings have been read, and until then the sheet shows the state of the
 * reading. Saving passes a function that derives the new settings from the existing ones.
 */
import { useApplianceSettings, useChangeApplianceSettings } from '@korrin/api/resources/appliance';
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
  networkId: string;
}

/** Changes the host name by which the site can be reached from the internet. */
export const DynamicDnsBottomSheet = ({ ref, networkId }: DynamicDnsBottomSheetProps) => {
  const sheet = useRef<BottomSheetMethods>(null);
  // The parent opens the sheet through its own ref, while this component needs one to close it.
  // This call connects the two.
  useBottomSheetModalMethods(ref, sheet);
  const reading = useApplianceSettings({ networkId });
  const { mutateAsync } = useChangeApplianceSettings();
  // Saving a name also turns dynamic DNS on.
  const save = (prefix: string) =>
    mutateAsync({
      networkId,
      // The spread keeps the other settings as they are. `dynamicDns` is replaced as a whole, with
      // just the two fields given here.
      change: (settings) => ({ ...settings, dynamicDns: { enabled: true, prefix } }),
    });
  return (
    <ContentSheet ref={sheet}>
      {reading.data ? (
        <EditSheet
          title={t('TITLE')}
          label={t('VARAz3.INPUT_LABEL')}
          value={reading.data.dynamicDns.prefix}
          emptyError={t('VARAz3.PREFIX_EMPTY_ERROR')}
          hasReset
          onSave={save}
          onClose={() => sheet.current?.dismiss()}
        />
      ) : (
        <Waiting reading={reading} />
      )}
    </ContentSheet>
  );
};
