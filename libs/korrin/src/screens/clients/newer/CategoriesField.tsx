/*
 * Edits the list of category ids in the form field "applications". The removable tags and the
 * picker both show the field's current value, and both change it through toggle, so a choice is in
 * the form as soon as it is tapped. Save in the picker therefore only closes it, while Cancel and
 * Reset write the form's default value back. Each change validates the list against the other
 * rules, and a conflict appears above the tags.
 */
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Notification } from '@korrin/design/Notification';
import { Picker } from '@korrin/design/shared/Picker';
import { Tag } from '@korrin/design/Tag';
import { Heading, Text } from '@korrin/design/Text';
import { isSameContent } from '@korrin/domain/sameContent';
import { LAYER_7_GROUP_FILTERS, LAYER_7_GROUPS } from '@korrin/domain/shaping';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useRef } from 'react';
import { useController, useFormContext } from 'react-hook-form';
import { categoryConflict, categoryName, type ShapingRule, type ShapingRuleForm } from './shapingRuleForm';

const t = makeTranslator({ scope: 'CONFIGURE.TRAFFIC_SHAPING.RULE.APP_CATEGORY' });

interface CategoriesFieldProps {
  /** Choosing a category that one of these rules has shows an error, since a category can be in one rule only. */
  otherRules: readonly ShapingRule[];
}

/** Selects the categories of applications that a rule is for, in the field "applications" of the surrounding form. */
export const CategoriesField = ({ otherRules }: CategoriesFieldProps) => {
  const picker = useRef<BottomSheetMethods>(null);
  const { setValue, formState } = useFormContext<ShapingRuleForm>();
  // A string returned by validate becomes the error message, and true means valid. Hence the
  // fallback to true when categoryConflict finds nothing.
  const { field, fieldState } = useController<ShapingRuleForm, 'applications'>({
    name: 'applications',
    rules: { validate: (chosen) => categoryConflict(chosen, otherRules) ?? true },
  });
  const chosen = field.value;
  // The form types its defaults as partial, so the list or its entries may be undefined. The
  // filter leaves a plain list of ids that can be written back and compared.
  const initial = (formState.defaultValues?.applications ?? []).filter((id) => id !== undefined);

  // setValue by default neither marks the field as dirty nor validates it. Without these options a
  // conflict wouldn't show at the moment of the choice.
  const change = (next: string[]) =>
    setValue('applications', next, { shouldDirty: true, shouldValidate: true });
  // Builds a new array each time. From ['a', 'b'], toggling 'b' gives ['a'], and toggling 'c'
  // gives ['a', 'b', 'c'].
  const toggle = (id: string) =>
    change(chosen.includes(id) ? chosen.filter((other) => other !== id) : [...chosen, id]);
  const close = () => picker.current?.dismiss();
  return (
    <Box gap="xs">
      {fieldState.error && <Notification.Inline status="negative" message={fieldState.error.message} />}
      <Box flexDirection="row" alignItems="center" justifyContent="space-between">
        <Heading size="h4">{t('LABEL')}</Heading>
        <Button kind="tertiary" text={t('ADD')} onPress={() => picker.current?.present()} />
      </Box>
      <Box flexDirection="row" flexWrap="wrap" gap="xs">
        {chosen.map((id) => (
          <Tag key={id} type="removable" onSelected={() => toggle(id)}>
            {categoryName(id) ?? id}
          </Tag>
        ))}
        {chosen.length === 0 && <Text color="light">{t('EMPTY')}</Text>}
      </Box>
      <Text size="p3" color="light">
        {t('DESCRIPTION')}
      </Text>
      <Picker.WithFilter
        ref={picker}
        title={t('LABEL')}
        snapPoints={['95%']}
        enableContentPanningGesture={false}
        multiSelect
        supportMultipleFilterTags
        options={Object.entries(LAYER_7_GROUPS).map(([id, { name, displayName = name, tags }]) => ({
          label: I18n.t(displayName),
          value: id,
          tags,
        }))}
        filterTags={LAYER_7_GROUP_FILTERS.map((filter) => ({ label: t(`FILTERS.${filter}`), value: filter }))}
        selectedOptions={chosen}
        onSelectOption={toggle}
        onCancelPress={() => {
          // Has to undo the choices itself, since they are in the form already. It goes back to
          // the form's defaults, which also drops choices from an earlier opening of the picker.
          change(initial);
          close();
        }}
        onResetPress={() => change(initial)}
        footer={<Button text={I18n.t('SAVE')} disabled={isSameContent(chosen, initial)} onPress={close} />}
      />
    </Box>
  );
};
