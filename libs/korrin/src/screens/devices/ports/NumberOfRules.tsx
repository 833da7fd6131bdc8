/*
 * Shows a count of rules: 1 takes the singular, 2 the plural, and 0 or no count reads as none.
 */
import { Text } from '@korrin/design/Text';
import { I18n } from '@korrin/i18n/translator';

export const NumberOfRules = ({ numberOfRules = 0 }: { numberOfRules?: number }) => {
  const rules = numberOfRules === 1 ? 'CONFIGURE.NETWORK.RULE' : 'CONFIGURE.NETWORK.RULES';
  return (
    <Text size="p1" color={numberOfRules ? 'interact.text.base' : 'light'}>
      {numberOfRules ? I18n.t(rules, { numberOfRules }) : I18n.t('NONE')}
    </Text>
  );
};
