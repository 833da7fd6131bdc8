/*
 * Asks whether to turn on the client VPN, then collects its settings, checks them and saves them.
 * The wrapper component at the end reads the site's subnets and builds `enable`; the class holds
 * what the user enters and calls `enable` from `goOn` once the checks pass. Nothing is saved
 * before that press. Declining and enabling follow two separate stage configs, and only the
 * enabling path hands the shared secret to the next screen.
 */
import { readNow } from '@korrin/api/changes';
import { useAuthUsers } from '@korrin/api/resources/admins';
import { useVlans } from '@korrin/api/resources/vlans';
import { useChangeIpSecVPN } from '@korrin/api/resources/vpn';
import { ExitButton } from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import { type PendingProps, withPendingComponent } from '@korrin/components/pending';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { SPACING } from '@korrin/domain/constants';
import type { SubnetRange } from '@korrin/domain/ipv4';
import { OnboardingStage } from '@korrin/domain/onboarding';
import { findValidSubnet, getSubnetRanges } from '@korrin/domain/subnets';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { DNSServers } from '@korrin/store/selectors/networkSettings';
import { currentNetworkState, currentUserState } from '@korrin/store/selectors/root';
import { StyleSheet, View } from 'react-native';
import { filterAuthUsersByEmail } from '../home/authUsers';
import { ClientVpnForm } from '../network/ClientVpnForm';
import {
  type ClientVpnFields,
  DEFAULT_CLIENT_VPN_SUBNET,
  findClientFault,
  findSubnetFault,
  ipv4SettingsOf,
} from '../network/clientVpn';
import { BaseOnboardingScreen, type OnboardingScreenProps } from './BaseOnboardingScreen';
import { getNextOnboardingStageConfig } from './stages';
import { withOnboardingData } from './withOnboardingData';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.CLIENT_VPN_SETUP' });

interface ClientVPNSetupProps extends OnboardingScreenProps, PendingProps {
  /** The subnets that the site already uses. */
  existingSubnetRanges: readonly SubnetRange[];
  /** True while these subnets are loading. Meanwhile, the proposed subnet could be one of them. */
  isReadingSubnets: boolean;
  /** Turns the VPN on, and gives the user access to it. */
  enable: (fields: ClientVpnFields) => Promise<void>;
}

interface ClientVPNSetupState extends Omit<ClientVpnFields, 'subnet'> {
  /**
   * Opens the form and nothing more: the VPN itself stays as it is until `goOn` saves the
   * settings.
   */
  enabled: boolean;
  /** `undefined` as long as the user keeps the proposed subnet. */
  subnet?: string;
  subnetFault?: string;
}

/** Offers a VPN, through which phones and computers can connect to the site from outside. */
export class ClientVPNSetupScreen extends BaseOnboardingScreen<ClientVPNSetupProps, ClientVPNSetupState> {
  state: ClientVPNSetupState = {
    enabled: false,
    provider: DNSServers.google_dns,
    addresses: [],
    sharedSecret: '',
  };

  protected stage = OnboardingStage.clientVPNSetup;
  protected nextStageConfig = getNextOnboardingStageConfig(OnboardingStage.clientVPNSetup);
  /**
   * The inherited `onPrimaryPress` follows `nextStageConfig`, which here is the path without a
   * VPN. This second config is for the path with one, so `goOn` opens its stage directly.
   */
  private enabledStageConfig = getNextOnboardingStageConfig(OnboardingStage.clientVPNSetup, {
    hasEnabledClientVPN: true,
  });

  setNavOptions() {
    this.props.navigation.setOptions({ headerRight: () => <ExitButton onPress={() => this.close()} /> });
  }

  /**
   * Works out the proposal anew on each call, so it can still change once the VLANs have loaded.
   * `??` gives way to the proposal only while `subnet` is unset; text that the user typed is
   * returned as it stands, and `goOn` checks it.
   */
  getFields = (): ClientVpnFields => {
    const { provider, addresses, sharedSecret } = this.state;
    const subnet =
      this.state.subnet ?? findValidSubnet(this.props.existingSubnetRanges, DEFAULT_CLIENT_VPN_SUBNET);
    return { subnet, provider, addresses, sharedSecret };
  };

  goOn = async () => {
    if (!this.state.enabled) {
      this.onPrimaryPress();
      return;
    }
    const { existingSubnetRanges, enable, navigation, reqPending, setReqPending, handleError } = this.props;
    // Taken once, before the wait, so the secret on the next screen is the one that was saved,
    // even if the user edits the form meanwhile.
    const fields = this.getFields();
    const subnetFault = findSubnetFault(fields.subnet, existingSubnetRanges);
    // Stored even when undefined, which removes the fault of an earlier press.
    this.setState({ subnetFault });
    if (subnetFault || reqPending) return;
    const fault = findClientFault(fields);
    if (fault) {
      handleError(fault);
      return;
    }
    setReqPending(true);
    try {
      await enable(fields);
      setReqPending(false);
      // The user may have left while the request ran. The VPN is on by then, but opening the next
      // screen would pull them away from where they are now.
      if (!navigation.isFocused()) return;
      this.pushOnboardingScreen(this.enabledStageConfig.nextStage, { sharedSecret: fields.sharedSecret });
    } catch (failure) {
      handleError(failure);
    }
  };

  renderBody() {
    if (!this.state.enabled) {
      return (
        <View style={styles.offer}>
          <KvoText textStyle="heading" screenStyles={styles.text}>
            {t('MESSAGE')}
          </KvoText>
          <RoundedButton onPress={() => this.setState({ enabled: true })}>{t('BUTTON')}</RoundedButton>
        </View>
      );
    }
    // Unsetting `subnet` brings back the proposal from `getFields`. The fault is cleared with it,
    // since it described the subnet that was just dropped.
    return (
      <ClientVpnForm
        fields={this.getFields()}
        edit={(changes) => this.setState((state) => ({ ...state, ...changes }))}
        subnetFault={this.state.subnetFault}
        onGenerateSubnet={() => this.setState({ subnet: undefined, subnetFault: undefined })}
      />
    );
  }

  /**
   * Skipping completes the whole wizard, not just this step, and isn't offered on the web. Only
   * the form needs the subnets, so the next button shows them loading only once the form is open.
   */
  getFooterData() {
    const { enabled } = this.state;
    const { nextButtonText } = enabled ? this.enabledStageConfig : this.nextStageConfig;
    return {
      buttons: [
        !isWeb() && (
          <RoundedButton key="skip" buttonType={ButtonType.secondary} onPress={this.complete}>
            {I18n.t('SKIP')}
          </RoundedButton>
        ),
        <RoundedButton
          key="next"
          loading={enabled && this.props.isReadingSubnets}
          onPress={() => void this.goOn()}
        >
          {nextButtonText}
        </RoundedButton>,
      ],
    };
  }
}

type ScreenProps = Omit<ClientVPNSetupProps, 'existingSubnetRanges' | 'isReadingSubnets' | 'enable'>;

const ClientVPNSetup = (props: ScreenProps) => {
  const { enableClientVPNAuth } = useActions();
  const networkId = useAppSelector(currentNetworkState) ?? '';
  const email = useAppSelector(currentUserState) ?? '';
  const { data: vlans, isLoading } = useVlans({ networkId });
  const { mutateAsync: changeSettings } = useChangeIpSecVPN();
  // Saves the settings first and grants access second, so a failed save grants nothing. If either
  // step rejects, the error reaches the `catch` in `goOn`. If only the second step fails, the next
  // press sends the settings again and then retries the access.
  const enable = async ({ sharedSecret, ...fields }: ClientVpnFields) => {
    await changeSettings({
      networkId,
      change: () => ({ enabled: true, sharedSecret, ipv4: ipv4SettingsOf(fields) }),
    });
    // A user who has set up the VPN before already has an account, and the cloud doesn't create a second one.
    const access = filterAuthUsersByEmail(await readNow(useAuthUsers, networkId));
    // `networkId` is still the site of the VPN, even if the user has changed to another one.
    if (!access[email]?.clientVPNEnabled) await enableClientVPNAuth(email, networkId);
  };
  // The computed props come after the spread, so they win over any of the same name. Until the
  // VLANs arrive, the list of ranges is empty.
  return (
    <ClientVPNSetupScreen
      {...props}
      existingSubnetRanges={getSubnetRanges(vlans ?? [])}
      isReadingSubnets={isLoading}
      enable={enable}
    />
  );
};

const styles = StyleSheet.create({
  offer: { padding: SPACING.large, gap: SPACING.large },
  text: { textAlign: 'center' },
});

export default withOnboardingData(withPendingComponent(ClientVPNSetup));
