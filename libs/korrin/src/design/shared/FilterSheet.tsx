/*
 * Lets the user edit filters in a bottom sheet before they take effect. Opening the sheet copies
 * the caller's filters into local state, pressing a tag changes that copy, and only the button at
 * the bottom passes it to `onUpdateFilters`. Cancelling closes the sheet without telling the
 * caller, and resetting goes back to the filters from the time of opening.
 */
import { makeTranslator } from '@korrin/i18n/scoped';
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { BottomSheet, type BottomSheetMethods } from '../BottomSheet';
import type { SnapPoint } from '../BottomSheet/shared';
import { Box } from '../Box';
import { Button } from '../Button';
import { Card } from '../Card';
import { Tag } from '../Tag';
import { Heading } from '../Text';
import { type FilterOption, type FilterValues, toggleFilter } from './filters';

export interface FilterBottomSheetMethods {
  present: () => void;
  dismiss: () => void;
}

export interface FilterBottomSheetProps {
  ref?: Ref<FilterBottomSheetMethods>;
  title?: string;
  cancelLabel?: string;
  resetLabel?: string;
  /**
   * Copied on each `present`. A change while the sheet is open doesn't touch the user's edits.
   */
  initialFilters: FilterValues;
  /**
   * The keys are the categories. One without options isn't shown, and missing labels fall back to
   * the key or the value: `{ status: { options: [{ value: 'online' }] } }` gives the heading
   * "status" with the tag "online".
   */
  availableFilters: Readonly<
    Record<string, { label?: string; options?: readonly FilterOption[] } | undefined>
  >;
  // Declared as a method, so that TypeScript accepts handlers of narrower types.
  onUpdateFilters(filters: FilterValues): void;
  snapPoints?: readonly SnapPoint[];
  index?: number;
}

const t = makeTranslator({ scope: 'SORT_FILTER' });
/**
 * Defined outside the component, so the default is the same array in every render.
 */
const contentHeight = ['CONTENT_HEIGHT'];

/** Edits a copy of the filters. The screen gets the copy when the user presses "Show Results". */
export const FilterBottomSheet = ({
  ref,
  title,
  cancelLabel,
  resetLabel,
  initialFilters,
  availableFilters,
  onUpdateFilters,
  snapPoints = contentHeight,
  index = 0,
}: FilterBottomSheetProps) => {
  const sheet = useRef<BottomSheetMethods>(null);
  const [filters, setFilters] = useState(initialFilters);
  // What the reset button returns to. `initialFilters` itself wouldn't do, because the caller may
  // pass other ones while the sheet is open.
  const [opened, setOpened] = useState(initialFilters);
  const dismiss = () => sheet.current?.dismiss();
  // Without a dependency list, the handle is renewed after each render, so `present` copies the
  // latest `initialFilters` and not those of the first render.
  useImperativeHandle(ref, () => ({
    present: () => {
      // Overwrites both copies before the sheet appears. Otherwise, edits that were cancelled last
      // time would show up again.
      setOpened(initialFilters);
      setFilters(initialFilters);
      sheet.current?.present();
    },
    dismiss,
  }));
  return (
    <BottomSheet.Modal ref={sheet} snapPoints={snapPoints} index={index}>
      <BottomSheet.Header
        title={title ?? t('TITLE')}
        cancelLabel={cancelLabel}
        onCancelPress={dismiss}
        resetLabel={resetLabel}
        onResetPress={() => setFilters(opened)}
      />
      <BottomSheet.ScrollView>
        <Box gap="md" padding="sm" paddingBottom="none">
          {Object.entries(availableFilters).map(
            ([category, { label = category, options = [] } = {}]) =>
              options.length > 0 && (
                <Box key={category} gap="xs">
                  <Heading size="h4">{label}</Heading>
                  <Card>
                    <Card.Content flexDirection="row" flexWrap="wrap" gap="xs">
                      {options.map((option) => (
                        <Tag
                          key={option.value}
                          type="selectable"
                          selected={filters[category]?.includes(option.value) ?? false}
                          onSelected={() => setFilters(toggleFilter(filters, category, option.value))}
                        >
                          {option.label ?? option.value}
                        </Tag>
                      ))}
                    </Card.Content>
                  </Card>
                </Box>
              ),
          )}
        </Box>
      </BottomSheet.ScrollView>
      <BottomSheet.Content>
        <Button
          text="Show Results"
          onPress={() => {
            // The only place where the edited copy leaves the sheet. It is passed on even if
            // nothing was changed.
            onUpdateFilters(filters);
            dismiss();
          }}
        />
      </BottomSheet.Content>
    </BottomSheet.Modal>
  );
};
