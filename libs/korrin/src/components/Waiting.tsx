import { failedOf, type Readings, readAgain } from '@korrin/domain/readings';
import { I18n } from '@korrin/i18n/translator';
import { LoadingSpinner } from './LoadingSpinner';
import { NoData } from './placeholders';

/** Fills an older screen that has nothing to show yet. When what it waits for couldn't be read, it says so and offers another try. */
export const Waiting = ({ reading }: { reading: Readings }) =>
  failedOf(reading).length > 0 ? (
    <NoData button={I18n.t('RETRY')} onPress={() => readAgain(reading)}>
      {I18n.t('NETWORK_ERROR')}
    </NoData>
  ) : (
    <LoadingSpinner visible />
  );
