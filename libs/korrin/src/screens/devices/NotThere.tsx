import { Waiting } from '@korrin/components/newer/Waiting';
import { EmptyState } from '@korrin/design/EmptyState';
import type { Reading } from '@korrin/domain/readings';
import { I18n } from '@korrin/i18n/translator';

/** Stands for a device or a port that is being read, that couldn't be read, or that is gone. */
export const NotThere = ({ reading }: { reading: readonly Reading[] }) =>
  reading.every(({ isSuccess, isFetching }) => isSuccess && !isFetching) ? (
    <EmptyState title={I18n.t('DEVICE_NOT_FOUND')} />
  ) : (
    <Waiting reading={reading} />
  );
