import { failedOf, type Readings, readAgain } from '@korrin/domain/readings';
import { I18n } from '@korrin/i18n/translator';
import { LoadingSpinner } from './LoadingSpinner';
import { NoData } from './placeholders';

/** Fills an older screen while its data is being read. After a failure, it shows an error and a Retry button. */
export const Waiting = ({ reading }: { reading: Readings }) =>
  failedOf(reading).length > 0 ? (
    <NoData button={I18n.t('RETRY')} onPress={() => readAgain(reading)}>
      {I18n.t('NETWORK_ERROR')}
    </NoData>
  ) : (
    <LoadingSpinner visible />
  );
