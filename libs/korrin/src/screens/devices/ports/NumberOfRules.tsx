import { Text } from '@korrin/design/Text';
import { I18n } from '@korrin/i18n/translator';

export const NumberOfRules = ({ numberOfRules }: { numberOfRules?: number }) =>
  numberOfRules ? (
    <Text size="p2" color="interact.text.base">
      {I18n.t(numberOfRules === 1 ? 'CONFIGURE.NETWORK.RULE' : 'CONFIGURE.NETWORK.RULES', { numberOfRules })}
    </Text>
  ) : (
    <Text size="p2" color="light">
      {I18n.t('NONE')}
    </Text>
  );
