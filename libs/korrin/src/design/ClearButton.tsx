import { I18n } from '@korrin/i18n/translator';
import { Button } from './Button';
import { leavesFocus } from './pressKeys';

/** Clears the text field that contains this button. */
export const ClearButton = ({ onPress }: { onPress: () => void }) => (
  <Button.Icon icon="XCircle" aria-label={I18n.t('SORT_FILTER.RESET')} onPress={onPress} {...leavesFocus} />
);
