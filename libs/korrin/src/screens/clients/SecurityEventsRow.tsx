/*
 * Renders one blocked website as a row with the client's name and the local time below it. The row
 * is memoized, so a parent that passes a new `onPress` on each render makes it render again.
 */
import { DisclosureRow } from '@korrin/components/DisclosureRow';
import { makeTimeString } from '@korrin/domain/dates';
import { makeTranslator } from '@korrin/i18n/scoped';
import type { SecurityEvent } from '@korrin/store/reducers/dnsSecurity';
import { memo } from 'react';

const t = makeTranslator({ scope: 'SECURITY_EVENTS_ROW' });

interface SecurityEventsRowProps {
  activity?: SecurityEvent;
  clientName?: string;
  timezone?: string;
  /** `undefined` if the client is unknown and has no details to open. */
  onPress?: () => void;
}

/** A website that was blocked for a client. */
export const SecurityEventsRow = memo(
  ({ activity, clientName, timezone, onPress }: SecurityEventsRowProps) => {
    // A row needs all three values for its subtitle, so it renders nothing while one of them is
    // missing or empty.
    if (!activity?.timestamp || !clientName || !timezone) return null;
    const { timestamp, domain, policycategories } = activity;
    // The first category names the kind of site. If the list is missing or empty, the row shows
    // the bare domain.
    const activityType = policycategories?.[0]?.label;
    return (
      <DisclosureRow
        subtitle={t('SUBTITLE', { clientName, time: makeTimeString(timestamp, timezone) })}
        onPress={onPress}
        renderAccessory={Boolean(onPress)}
      >
        {activityType ? t('SITE_LABEL', { activityType, domain }) : domain}
      </DisclosureRow>
    );
  },
);
