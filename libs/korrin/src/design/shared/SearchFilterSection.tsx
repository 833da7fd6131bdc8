/*
 * Lays out a search field beside a filter button and keeps no state, so the caller owns the search
 * text and decides what the button does.
 */
import { makeTranslator } from '@korrin/i18n/scoped';
import { Keyboard } from 'react-native';
import { Box } from '../Box';
import { Button } from '../Button';
import { SearchBar } from '../SearchBar';

export interface SearchFilterSectionProps {
  placeholder?: string;
  searchText?: string;
  onSearchTextChange?: (text: string) => void;
  onFilterPress?: () => void;
}

const t = makeTranslator({ scope: 'SEARCH_BAR.DEFAULTS' });

export const SearchFilterSection = ({
  placeholder,
  searchText,
  onSearchTextChange,
  onFilterPress,
}: SearchFilterSectionProps) => (
  <Box flexDirection="row" alignItems="center" padding="sm" gap="sm" bottomDividerBorder>
    <Box flex={1}>
      <SearchBar
        placeholder={placeholder ?? t('SEARCH_PLACEHOLDER')}
        value={searchText}
        onChangeText={onSearchTextChange}
      />
    </Box>
    <Button
      kind="tertiary"
      text={t('FILTER')}
      onPress={() => {
        // The keyboard is told to close before the caller's handler runs, so the handler doesn't
        // have to do it.
        Keyboard.dismiss();
        onFilterPress?.();
      }}
    />
  </Box>
);
