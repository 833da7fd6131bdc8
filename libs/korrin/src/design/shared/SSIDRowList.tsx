import { useConfiguredLumoSsids } from '@korrin/api/resources/ssids';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useFormContext, useWatch } from 'react-hook-form';
import { Checkbox } from '../Checkbox';
import { List } from '../List';

/** The form values that this list needs: the chosen SSIDs, in the order in which they were chosen. */
export interface SSIDRowListValues {
  ssidNumbers: number[];
}

const t = makeTranslator({ scope: 'SSIDS_ROW_LIST' });

const row = (key: string | number, title: string, isChosen: boolean, toggle: () => void) => (
  <List.Item
    key={key}
    title={title}
    hidePressable
    isSpokenFor
    onPress={toggle}
    leftAccessory={<Checkbox checked={isChosen} onValueChange={toggle} />}
  />
);

interface SSIDRowListProps {
  /** The current site by default. */
  networkId?: string;
}

/** Lets the user choose some of the SSIDs of a site. Must be inside a form. */
export const SSIDRowList = ({ networkId }: SSIDRowListProps) => {
  const { control, setValue } = useFormContext<SSIDRowListValues>();
  const chosen = useWatch({ control, name: 'ssidNumbers' });
  const currentNetworkId = useCurrentNetworkId();
  const { data: ssids } = useConfiguredLumoSsids({ networkId: networkId ?? currentNetworkId });
  if (!chosen || !ssids) return null;

  const choose = (numbers: number[]) =>
    setValue('ssidNumbers', numbers, { shouldDirty: true, shouldValidate: true });
  // `chosen` may also contain SSIDs that aren't set up, which the list doesn't show.
  const hasAll = ssids.every(({ number }) => chosen.includes(number));
  return (
    <List label={t('TITLE')}>
      {ssids.length > 1 &&
        row('all', t('ALL_SSIDS', { ssidTotal: ssids.length }), hasAll, () =>
          choose(hasAll ? [] : ssids.map(({ number }) => number)),
        )}
      {ssids.map(({ number, name }) => {
        const isChosen = chosen.includes(number);
        return row(number, name, isChosen, () =>
          choose(isChosen ? chosen.filter((other) => other !== number) : [...chosen, number]),
        );
      })}
    </List>
  );
};
