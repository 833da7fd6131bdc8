/*
 * Shows the info card of the port that the surrounding context holds, and nothing while there is
 * no port.
 */
import { Screen } from '@korrin/design/Screen';
import { useAppliancePortDetails } from './appliancePortDetailsContext';
import { PortInfoCard } from './PortInfoCard';

export const AppliancePortDetailsTab = () => {
  const { appliancePort } = useAppliancePortDetails();
  if (!appliancePort) return null;
  return (
    <Screen addDefaultPadding>
      <PortInfoCard portInfo={appliancePort} />
    </Screen>
  );
};
