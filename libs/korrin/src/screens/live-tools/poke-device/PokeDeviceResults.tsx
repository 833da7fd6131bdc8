/*
 * Turns the figures of a ping into a grade, a description, the numbers themselves and a suggestion
 * for the next test. The description and the suggestion both follow from one call of
 * `getResultGroup`, so they can't contradict each other. Restarting and navigating are left to the
 * caller, which stops the ping before another screen opens.
 */
import { InlineAlert } from '@korrin/components/alerts';
import { SPACING } from '@korrin/domain/constants';
import { documentationUrl } from '@korrin/domain/links';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import type { Device } from '@korrin/store/records';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { Navigate } from '../../clients/TopClientsList';
import { PingResultDescription, PingResultStats } from '../PingStats';
import { getResultGroup, PING_RESULT_GROUP } from '../pingGrading';

const t = makeTranslator({ scope: 'POKE_DEVICE' });

interface PokeDeviceResultsProps {
  /**
   * Both figures are missing if the run was stopped before any arrived. That is graded as `loss`,
   * since `unacceptable` needs a loss rate of exactly 100.
   */
  averageLatency?: number;
  lossRate?: number;
  device: Partial<Device>;
  portNumber: number;
  onRestartPress: () => void;
  navigate: Navigate;
}

/** How well a switch reaches the client or device on one of its ports, and what to try next. */
export const PokeDeviceResults = ({
  averageLatency,
  lossRate,
  device,
  portNumber,
  onRestartPress,
  navigate,
}: PokeDeviceResultsProps) => {
  // Dismissing lasts while these results are mounted. Once a new run has put the progress view in
  // their place, the next results show the alert again.
  const [isAlertVisible, setIsAlertVisible] = useState(true);
  const resultGroup = getResultGroup(averageLatency, lossRate);
  // Three grades share two suggestions. 80 ms with 0 % lost is `ok` and leads to the website test,
  // while both `loss` and `unacceptable` lead to the cable test for this port.
  const advice =
    resultGroup === PING_RESULT_GROUP.ok
      ? {
          alertMessage: t('PASS.TROUBLESHOOTING.MESSAGE'),
          primaryButtonText: t('PASS.TROUBLESHOOTING.TEST_WEBSITE'),
          onPrimaryPress: () => navigate('PingWebsite', { device }),
        }
      : {
          alertMessage: t('FAIL.TROUBLESHOOTING.MESSAGE'),
          primaryButtonText: t('FAIL.TROUBLESHOOTING.TEST_CABLE'),
          onPrimaryPress: () => navigate('CableTest', { deviceId: device.id, portNumber }),
        };
  return (
    <>
      <PingResultDescription
        resultGroup={resultGroup}
        messages={{
          ok: t('PASS.DESCRIPTION'),
          loss: t('FAIL.POOR_PERFORMANCE.DESCRIPTION'),
          unacceptable: t('FAIL.COMPLETE_FAIL.DESCRIPTION'),
        }}
        onButtonPress={onRestartPress}
      />
      <PingResultStats averageLatency={averageLatency} lossRate={lossRate} />
      <InlineAlert
        visible={isAlertVisible}
        onExit={() => setIsAlertVisible(false)}
        alertTitle={I18n.t('TROUBLESHOOTING_SUGGESTIONS')}
        {...advice}
        secondaryButtonText={I18n.t('LIVE_TOOLS.LEARN_MORE')}
        onSecondaryPress={documentationUrl}
        screenStyles={styles.alert}
      />
    </>
  );
};

const styles = StyleSheet.create({ alert: { marginHorizontal: 0, marginVertical: SPACING.default } });
