import { Waiting } from '@korrin/components/newer/Waiting';
import { Screen } from '@korrin/design/Screen';
import { useAppliancePortDetails } from './appliancePortDetailsContext';
import { PortInfoCard } from './PortInfoCard';

export const AppliancePortDetailsTab = () => {
  const { device, appliancePort } = useAppliancePortDetails();
  if (!device || !appliancePort) return <Waiting />;
  return (
    <Screen addDefaultPadding>
      <PortInfoCard portInfo={appliancePort} />
    </Screen>
  );
};
