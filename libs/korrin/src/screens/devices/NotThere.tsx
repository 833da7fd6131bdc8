import { Waiting } from '@korrin/components/newer/Waiting';
import { EmptyState } from '@korrin/design/EmptyState';
import type { Reading } from '@korrin/domain/readings';
import { I18n } from '@korrin/i18n/translator';

/** Shown instead of a device or a port that is loading, couldn't be loaded, or no longer exists. */
export const NotThere = ({ reading }: { reading: readonly Reading[] }) =>
  reading.every(({ isSuccess, isFetching }) => isSuccess && !isFetching) ? (
    <EmptyState title={I18n.t('DEVICE_NOT_FOUND')} />
  ) : (
    <Waiting reading={reading} />
  );
