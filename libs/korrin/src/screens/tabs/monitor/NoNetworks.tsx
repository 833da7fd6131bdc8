import { openOlder } from '@korrin/components/navigation';
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { Text } from '@korrin/design/Text';
import { I18n } from '@korrin/i18n/translator';

/** Shown instead of all cards if the company has no site yet. */
export const NoNetworks = () => (
  <Card gap="sm">
    <Text size="p1" testID="EMPTY_SCREEN">
      {I18n.t('NETWORK_SUMMARY.EMPTY')}
    </Text>
    <Button text={I18n.t('CREATE_SITE.BUTTON')} onPress={() => openOlder('CreateNetwork')} />
  </Card>
);
