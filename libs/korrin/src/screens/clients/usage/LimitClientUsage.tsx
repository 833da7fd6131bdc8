/*
 * Edits one speed limit that holds for each client of the site or of one SSID, and lists the
 * clients it affects. `useLimitEditor` keeps the slider position and hands the limit to `check`,
 * which looks for conflicts with the application rules, and to `save`, which writes it to the
 * gateway or the SSID. The clients are loaded separately by `useClients`, whose failures lead to a
 * retry dialog and not to an error of the editor.
 */
import { ConfigHeader } from '@korrin/components/ConfigHeader';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { KvoText } from '@korrin/components/KvoText';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { useReading } from '@korrin/components/useReading';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { CLIENT, CLIENTS, SPACING } from '@korrin/domain/constants';
import { showNetworkErrorWithRetry } from '@korrin/domain/dialogs';
import { isSessionEnd } from '@korrin/domain/failures';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { clientLimitConflicts } from '@korrin/domain/shapingRules';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { clientsSelector } from '@korrin/store/selectors/clients';
import { securityTrafficShapingRules } from '@korrin/store/selectors/networkSettings';
import { trafficShapingRulesOnSSIDsSelector } from '@korrin/store/selectors/ssids';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';
import { TopClientsList } from '../TopClientsList';
import { LimitSlider } from './LimitSlider';
import { stepText } from './limitSteps';
import { useLimitEditor } from './useLimitEditor';

const t = makeTranslator({ scope: 'CLIENT_LIMITS' });

/** The clients that a limit holds for. */
const AffectedClients = ({ ssidNumber }: { ssidNumber?: number }) => (
  <TopClientsList
    filter={ssidNumber === undefined ? undefined : CUSTOM_FILTERS.SSID_CLIENTS(ssidNumber)}
    maxClientsToDisplay={5}
    renderTimespan
  />
);

/** Loads the clients if the store has none. The editor also works without them. */
const useClients = (networkId: string): { isFetching: boolean } => {
  // Gives back only whether the clients are loading; the list of affected clients doesn't receive
  // them from here.
  const { getClients } = useActions();
  const isKnown = useAppSelector(clientsSelector).length > 0;
  // `isKnown` tells `useReading` that the store already has clients. A single client is enough for
  // that.
  const { error, isFetching, refetch } = useReading(() => getClients(), networkId, isKnown);
  // Reads the latest `refetch` without making it a dependency, since a new function in a later
  // render would otherwise open the dialog again for the same error.
  const offerRetry = useEffectEvent(() => void showNetworkErrorWithRetry(refetch));
  // Runs once for each new `error` value. The end of the session is left out, because a retry
  // couldn't succeed without a session.
  useEffect(() => {
    if (error && !isSessionEnd(error)) offerRetry();
  }, [error]);
  return { isFetching };
};

export interface LimitClientUsageParams {
  /** Without it, the limit holds for the whole site. */
  ssidNumber?: number;
  /** The present limit in bits per second. */
  editLimit?: number;
  onTitle: string;
}

/** Limits the speed of each client. */
export const LimitClientUsage = ({ ssidNumber, editLimit, onTitle }: LimitClientUsageParams) => {
  const { setQZTrafficShapingSettings, setSsid } = useActions();
  const networkId = useRequiredNetworkId('LimitClientUsageScreen');
  const { isFetching } = useClients(networkId);
  // SSID 0 is a network of its own, hence the comparison with `undefined`.
  const isGateway = ssidNumber === undefined;
  // Both selectors are called in either scope, as hooks must not be conditional. The rules are
  // needed only for the conflict check and aren't changed here.
  const rulesOfSsids = useAppSelector(trafficShapingRulesOnSSIDsSelector);
  const rulesOfGateway = useAppSelector(securityTrafficShapingRules);
  const rules = isGateway ? rulesOfGateway : rulesOfSsids[ssidNumber];

  const { editor, position, setPosition } = useLimitEditor({
    limit: editLimit,
    // Returns a falsy value if the limit agrees with the rules, and otherwise a text that names
    // the category and its limit. The gateway and an SSID have different texts.
    check: (limit) => {
      const conflict = clientLimitConflicts(limit, rules);
      return (
        conflict &&
        t(isGateway ? 'HIGHER_APPLICATION_RESTRICTION_QZ_ERROR' : 'HIGHER_APPLICATION_RESTRICTION_ERROR', {
          max_limit: conflict.limit,
          limited_app: conflict.group,
          client_word: I18n.t(CLIENT),
        })
      );
    },
    // The same number is written for both directions: a limit of 5000000 caps upload and download
    // at 5000000 each. The two requests differ in shape, and the one for an SSID also needs its
    // number.
    save: (limit) =>
      isGateway
        ? setQZTrafficShapingSettings({ globalBandwidthLimits: { limitUp: limit, limitDown: limit } })
        : setSsid(networkId, {
            number: ssidNumber,
            perClientBandwidthLimitUp: limit,
            perClientBandwidthLimitDown: limit,
          }),
  });

  const words = { client_word: I18n.t(CLIENTS) };
  // The screen counts as pending until both the editor and the clients are ready. Without an
  // `ssidNumber` the list at the end has no filter, so it draws on the clients of the whole site
  // and shows up to five.
  return (
    <EditorScreen editor={{ isPending: editor.isPending || isFetching }}>
      <ConfigHeader title={t('HEADER', words)} />
      <SectionListHeader withHorizontalMargin heading={onTitle} />
      <LimitSlider position={position} onChange={setPosition}>
        {stepText(position)}
      </LimitSlider>
      <KvoText screenStyles={styles.text}>{t(isGateway ? 'DESCRIPTION_QZ' : 'DESCRIPTION', words)}</KvoText>
      <AffectedClients ssidNumber={ssidNumber} />
    </EditorScreen>
  );
};

const styles = StyleSheet.create({ text: { margin: SPACING.default } });

export default LimitClientUsage;
