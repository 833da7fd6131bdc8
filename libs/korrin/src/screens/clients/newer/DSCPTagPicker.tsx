/*
 * Lets the user pick one DSCP tag, or none, for the field "dscpTag" of the surrounding form.
 * DSCPTagField shows the current tag and owns the ref through which the picker is opened and
 * dismissed. The picker writes a tapped tag to the form at once, and the field watches that value
 * and redraws. Save thus only closes the sheet, and Cancel first has to restore the default.
 */
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Button } from '@korrin/design/Button';
import { useFormContext, useWatch } from '@korrin/design/form';
import { Picker } from '@korrin/design/shared/Picker';
import { DSCP_TAG_GROUP_FILTERS, DSCP_TAG_OPTIONS } from '@korrin/domain/shaping';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { type Ref, useRef } from 'react';
import { PickField } from '../../devices/PickField';

const t = makeTranslator({ scope: 'CONFIGURE.TRAFFIC_SHAPING.RULE' });

/**
 * The absence of a tag has a description of its own: null becomes the key ending in "null", as 8
 * becomes the one ending in "8".
 */
const describe = (tag: number | null) => t(`DSCP.TAG_DESCRIPTION.${String(tag)}`);

interface DSCPTagPickerProps {
  /**
   * The opener's ref. The picker keeps no open state and leaves closing to onClose.
   */
  ref: Ref<BottomSheetMethods>;
  onClose: () => void;
  /** Whether the form differs from what is stored. */
  isChanged: boolean;
}

/** Selects the DSCP tag, which tells other devices how urgent the traffic is, in the field "dscpTag" of the surrounding form. */
export const DSCPTagPicker = ({ ref, onClose, isChanged }: DSCPTagPickerProps) => {
  const { setValue, formState } = useFormContext();
  const value: number | null = useWatch({ name: 'dscpTag' });
  // Only a missing default becomes null, the value of the "none" option. With || a default tag of
  // 0 would be lost too.
  const reset = () => setValue('dscpTag', formState.defaultValues?.dscpTag ?? null);
  return (
    <Picker.WithFilter<number | null>
      ref={ref}
      title={t('DSCP.TITLE')}
      snapPoints={['95%']}
      enableContentPanningGesture={false}
      hasSearchBar
      supportMultipleFilterTags
      options={DSCP_TAG_OPTIONS.map((option) => ({
        ...option,
        label: option.value === null ? I18n.t('NONE') : String(option.value),
        description: describe(option.value),
      }))}
      filterTags={DSCP_TAG_GROUP_FILTERS.map((group) => ({
        label: t(`DSCP.TAG_FILTER.${group}`),
        value: group,
      }))}
      selectedOptions={[value]}
      onSelectOption={(tag) => setValue('dscpTag', tag)}
      onCancelPress={() => {
        // The tapped tag is in the form already, so closing alone would keep it.
        reset();
        onClose();
      }}
      onResetPress={reset}
      footer={<Button text={I18n.t('SAVE')} disabled={!isChanged} onPress={onClose} />}
    />
  );
};

/** Shows the DSCP tag, and opens its picker. */
export const DSCPTagField = ({ isChanged }: Pick<DSCPTagPickerProps, 'isChanged'>) => {
  const picker = useRef<BottomSheetMethods>(null);
  // Subscribes to this one field, so the text follows a choice while the picker is still open.
  const value: number | null = useWatch({ name: 'dscpTag' });
  return (
    <>
      <PickField
        label={t('DSCP.LABEL')}
        value={describe(value)}
        helperText={t('DESCRIPTION_OPTIONAL')}
        onPress={() => picker.current?.present()}
      />
      <DSCPTagPicker ref={picker} isChanged={isChanged} onClose={() => picker.current?.dismiss()} />
    </>
  );
};
