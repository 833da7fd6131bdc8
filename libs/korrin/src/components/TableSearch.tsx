export { RefreshButton } from './RefreshButton';
export { SearchBar, type SearchBarProps } from './SearchBar';
export { SEARCH_BAR_ICON_SIZE, SearchBarTheme } from './searchBarStyles';
