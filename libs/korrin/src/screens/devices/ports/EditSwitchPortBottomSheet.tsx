/*
 * Shows a sheet for renaming the switch port that the surrounding context holds. EditSheet
 * collects the text, and the function from useChangeSwitchPort writes it.
 */
import { ContentSheet } from '@korrin/components/newer/ContentSheet';
import { EditSheet } from '@korrin/components/newer/EditSheet';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { I18n } from '@korrin/i18n/translator';
import type { RefObject } from 'react';
import { useSwitchPortDetails } from './switchPortDetailsContext';
import { switchPortTitle } from './switchPortTitle';
import { useChangeSwitchPort } from './useChangeSwitchPort';

export interface PortSheetProps {
  /**
   * Belongs to the caller, who can present the sheet through it. The sheet itself uses it only to
   * dismiss.
   */
  bottomSheetRef: RefObject<BottomSheetMethods | null>;
}

/** Changes the name of a port. Saving an empty text removes the name. */
export const EditSwitchPortBottomSheet = ({ bottomSheetRef }: PortSheetProps) => {
  // May be missing. The sheet is then rendered without content, so the caller's ref still has
  // something to point to.
  const { switchPort } = useSwitchPortDetails();
  const change = useChangeSwitchPort();
  return (
    <ContentSheet ref={bottomSheetRef}>
      {switchPort && (
        <EditSheet
          title={switchPortTitle(switchPort.portId)}
          label={I18n.t('PORTS.VARAz3.EDIT_NAME.LABEL')}
          placeholder={switchPortTitle(switchPort.portId)}
          value={switchPort.name}
          hasDone
          onSave={(name) => change({ name: name || null })}
          onClose={() => bottomSheetRef.current?.dismiss()}
        />
      )}
    </ContentSheet>
  );
};
