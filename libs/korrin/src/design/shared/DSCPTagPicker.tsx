/*
 * Connects a `FilterPicker` to the `dscpTag` field of the surrounding form. A choice is written to
 * the form at once, so the save button only closes the sheet, and cancelling has to put the field
 * back before closing. The owner opens and closes the sheet through the ref.
 */
import { isSameContent } from '@korrin/domain/sameContent';
import { DSCP_TAG_GROUP_FILTERS, DSCP_TAG_OPTIONS } from '@korrin/domain/shaping';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { type Ref, useImperativeHandle, useRef } from 'react';
import { useController, useFormContext, useFormState, useWatch } from 'react-hook-form';
import type { BottomSheetMethods } from '../BottomSheet';
import { Button } from '../Button';
import { FilterPicker } from './FilterPicker';

const t = makeTranslator({ scope: 'CONFIGURE.TRAFFIC_SHAPING.RULE.DSCP' });

/** What a form with this picker holds; no value leaves the packets' tag as it is. */
export interface DSCPTagPickerValues {
  dscpTag: number | null;
}

type Methods = Pick<BottomSheetMethods, 'present' | 'dismiss'>;

/** Chooses how packets are marked, in the form around the picker. Its owner opens it. */
export const DSCPTagPicker = ({ ref }: { ref?: Ref<Methods> }) => {
  const sheet = useRef<BottomSheetMethods>(null);
  const dismiss = () => sheet.current?.dismiss();
  // Gives the owner just two of the sheet's methods. Both look up `sheet.current` when they are
  // called, not when the handle is made.
  useImperativeHandle(ref, () => ({ present: () => sheet.current?.present(), dismiss }));

  // Needs a `FormProvider` above it: without one there is no context to take `resetField` from.
  const { resetField } = useFormContext<DSCPTagPickerValues>();
  const { field } = useController<DSCPTagPickerValues, 'dscpTag'>({ name: 'dscpTag' });
  const { defaultValues } = useFormState<DSCPTagPickerValues>();
  // Compares all values of the form, not only the tag, with their defaults. The spread turns
  // defaults that are still undefined into an empty object.
  const isChanged = !isSameContent({ ...defaultValues }, { ...useWatch<DSCPTagPickerValues>() });
  // Returns to the form's default value, not to the value the field had when the sheet was opened.
  const reset = () => resetField('dscpTag');

  return (
    <FilterPicker
      ref={sheet}
      testID="DSCP_TAG_PICKER"
      title={t('TITLE')}
      snapPoints={['95%']}
      enableContentPanningGesture={false}
      hasSearchBar
      supportMultipleFilterTags
      filterTags={DSCP_TAG_GROUP_FILTERS.map((value) => ({ value, label: t(`TAG_FILTER.${value}`) }))}
      options={DSCP_TAG_OPTIONS.map(({ value, tags }) => ({
        value,
        tags,
        label: value === null ? I18n.t('NONE') : String(value),
        description: t(`TAG_DESCRIPTION.${String(value)}`),
      }))}
      selectedOptions={[field.value ?? null]}
      onSelectOption={(value) => field.onChange(value)}
      onCancelPress={() => {
        reset();
        dismiss();
      }}
      onResetPress={reset}
      footer={<Button text={I18n.t('SAVE')} disabled={!isChanged} onPress={dismiss} />}
    />
  );
};
