/*
 * Gives screens one import for the plain picker, its filtered variant and the card.
 */
import { FilterPicker } from './FilterPicker';
import { OptionPicker } from './OptionPicker';

export type { PickerProps } from './OptionPicker';
export { PickerCard, type PickerCardProps } from './PickerCard';

export const Picker = Object.assign(OptionPicker, { WithFilter: FilterPicker });
