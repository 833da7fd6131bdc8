/*
 * Draws the registry connection of one appliance: a coloured mark, a short description, the
 * private and public contact, and an explanation that can be unfolded. Everything about the
 * connection is derived from the one state that `useRegistryState` returns, so mark and text can't
 * come from different readings. Whether the explanation is open is kept in the card itself and is
 * lost when it unmounts.
 */
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { List } from '@korrin/design/List';
import { Status } from '@korrin/design/Status';
import { Text } from '@korrin/design/Text';
import { GeneralStatus } from '@korrin/domain/enums';
import { customDocumentationUrl } from '@korrin/domain/links';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useState } from 'react';
import { contactOf, getRegistryDetails, getRegistryStatusColor } from '../../health/registryStatus';
import { useRegistryState } from '../../health/useRegistryState';

const t = makeTranslator({ scope: 'VPN_HEALTH_OVERVIEW.SITE_INFO' });

/**
 * Lists just the two statuses with a mark of their own; the lookup below turns the others into
 * 'negative'.
 */
const marks = { [GeneralStatus.good]: 'positive', [GeneralStatus.alerting]: 'warning' } as const;

/** Shows whether the security gateway reaches the registry, through which the company's sites find each other. */
export const RegistryCard = ({ applianceId }: { applianceId: string }) => {
  const live = useRegistryState(applianceId);
  // Has to stay above the early return, because React needs the same hooks in the same order on
  // every render.
  const [isExpanded, setIsExpanded] = useState(false);
  // The placeholder has the same title and `testID` as the full card, so the `testID` alone
  // doesn't tell that the state has arrived.
  if (!live) {
    return (
      <Card loading loadingContentHeight={60} testID="REGISTRY_CARD">
        <Card.Header title={t('REGISTRY_PORT')} />
        <Card.Content />
      </Card>
    );
  }
  // `Reflect.get` accepts a status that `marks` has no key for and gives `undefined`, which
  // becomes 'negative'. The result is also part of the icon's `testID`: an alerting registry gives
  // `REGISTRY_STATUS_ICON_warning`.
  const status = Reflect.get(marks, getRegistryStatusColor(live)) ?? 'negative';
  return (
    <Card padding="none" gap="none" testID="REGISTRY_CARD">
      <Box padding="sm" paddingBottom="none">
        <Card.Header
          title={t('REGISTRY_PORT')}
          leftAccessory={<Status status={status} testID={`REGISTRY_STATUS_ICON_${status}`} />}
          rightAccessory={
            <Text size="p1" color="light">
              {getRegistryDetails(live)}
            </Text>
          }
        />
      </Box>
      <List.Item title={t('PRIVATE_IP')} value={contactOf(live, 'private_contact')} />
      <List.Item title={t('PUBLIC_IP')} value={contactOf(live, 'public_contact')} />
      <Box flexDirection="row" justifyContent="space-between" padding="xs">
        <Button
          kind="tertiary"
          text={I18n.t('LEARN_MORE')}
          testID="LEARN_MORE_BUTTON"
          onPress={() => customDocumentationUrl(t('LEARN_MORE_LINK'), I18n.t('DOCS.URL.ENTERPRISE'))}
        />
        <Button
          kind="tertiary"
          text={t(isExpanded ? 'LESS' : 'MORE')}
          trailingIcon={isExpanded ? 'CaretUp' : 'CaretDown'}
          aria-expanded={isExpanded}
          onPress={() => setIsExpanded(!isExpanded)}
        />
      </Box>
      {isExpanded && (
        <Box padding="sm" paddingVertical="none" paddingBottom="sm">
          <Text size="p2">{t('MORE_INFO_TEXT')}</Text>
        </Box>
      )}
    </Card>
  );
};
