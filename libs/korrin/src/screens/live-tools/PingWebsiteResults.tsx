/*
 * Presents the end of a website test: a verdict, the figures if there are any, and an alert with
 * the next step. One result group, graded from latency and loss, drives both the verdict and the
 * advice. A reachable website leads to support, and any other outcome leads to the cloud test,
 * which shows whether the device's own connection is at fault.
 */
import { InlineAlert } from '@korrin/components/alerts';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SPACING } from '@korrin/domain/constants';
import { documentationUrl } from '@korrin/domain/links';
import { makeTranslator } from '@korrin/i18n/scoped';
import type { Device } from '@korrin/store/records';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { ledAdvice } from './ledAdvice';
import { PingResultDescription, PingResultStats } from './PingStats';
import { getResultGroup, PING_RESULT_GROUP } from './pingGrading';

const t = makeTranslator({ scope: 'LIVE_TOOLS' });

interface PokeDeviceResultsProps {
  /**
   * Undefined, like the loss rate, if the test ended before any figures came in.
   */
  averageLatency?: number;
  lossRate?: number;
  device: Device;
  /** The website that was pinged. */
  name: string;
  onRestartPress: () => void;
}

/** How well a device reaches a website, and what to try next. */
export const PokeDeviceResults = ({
  averageLatency,
  lossRate,
  device,
  name,
  onRestartPress,
}: PokeDeviceResultsProps) => {
  const { navigate } = useScreenNavigation();
  // Dismissing lasts only as long as these results are mounted. A retest replaces them with the
  // progress view, so the alert is back at the next result.
  const [isAlertVisible, setIsAlertVisible] = useState(true);
  // Undefined figures are passed on to the grading as they are, so a test without any still gets a
  // verdict.
  const resultGroup = getResultGroup(averageLatency, lossRate);
  const advice =
    resultGroup === PING_RESULT_GROUP.ok
      ? {
          alertMessage: ledAdvice(device.model),
          primaryButtonText: t('CONTACT_SUPPORT'),
          onPrimaryPress: () => navigate('SearchSubject'),
        }
      : {
          alertMessage: t('PINGWEB_UNACCEPTABLE'),
          primaryButtonText: t('TEST_CONNECTION_TO', { name: 'Tavrin' }),
          onPrimaryPress: () => navigate('PingHost', { device }),
        };
  // Zero is a real figure, so the stats are left out only for undefined. Otherwise PingResultStats
  // would show its default zeros for a test that measured nothing.
  return (
    <>
      <PingResultDescription
        resultGroup={resultGroup}
        messages={{
          ok: t('RESULT_OK', { name }),
          loss: t('RESULT_UNACCEPTABLE', { name }),
          unacceptable: t('RESULT_LOSS', { name }),
        }}
        onButtonPress={onRestartPress}
      />
      {averageLatency !== undefined && lossRate !== undefined && (
        <PingResultStats averageLatency={averageLatency} lossRate={lossRate} />
      )}
      <InlineAlert
        visible={isAlertVisible}
        onExit={() => setIsAlertVisible(false)}
        alertTitle={t('TROUBLESHOOT_TITLE')}
        {...advice}
        secondaryButtonText={t('LEARN_MORE')}
        onSecondaryPress={documentationUrl}
        screenStyles={styles.alert}
      />
    </>
  );
};

const styles = StyleSheet.create({ alert: { marginHorizontal: 0, marginVertical: SPACING.default } });

export default PokeDeviceResults;
