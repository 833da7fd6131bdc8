export { copyValue } from './copyValue';
export { FlashList, type FlashListProps, getFlashListProps } from './FlashList';
export { formatListData, type ItemData } from './formatListData';
export { List, type ListProps } from './List';
export { ListItem, type ListItemProps, RadioListItem } from './ListItem';
