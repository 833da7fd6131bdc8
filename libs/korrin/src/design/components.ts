export { ActivityTimeline } from './ActivityTimeline';
export { Badge } from './Badge';
export {
  BottomSheet,
  type BottomSheetMethods,
  type BottomSheetProps,
  BottomSheetProvider,
} from './BottomSheet';
export { Button, type IconButtonProps } from './Button';
export { Card, type CardWellProps } from './Card';
export { Checkbox } from './Checkbox';
export { Collapse } from './Collapse';
export { EmptyState } from './EmptyState';
export { Input } from './Input';
export { type FlashListProps, List, type ListItemProps } from './List';
export { Loader } from './Loader';
export { Modal } from './Modal';
export { type InlineNotificationProps, Notification } from './Notification';
export { Numeral, type NumeralProps } from './Numeral';
export { PortDiagram, type PortProps } from './ports/PortDiagram';
export { RadioButton } from './RadioButton';
export { RefreshControl } from './RefreshControl';
export { SearchBar } from './SearchBar';
export { Slider } from './Slider';
export { TabView, type TabViewMethods } from './TabView';
export { Tag } from './Tag';
export { Heading, Text } from './Text';
export { Toggle } from './Toggle';
export { ViewSwitcher } from './ViewSwitcher';
