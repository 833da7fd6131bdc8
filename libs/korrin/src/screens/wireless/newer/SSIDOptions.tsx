/*
 * Draws radio items for one setting of an SSID and writes a choice as soon as it is pressed. The
 * caller supplies two functions that work in opposite directions: `selected` reads the current
 * value out of the SSID, and `changes` turns a chosen value into the fields to write. The mark
 * follows the SSID that was read, so a failed write leaves the earlier choice marked.
 */
import { type Ssid, useChangeSsid, useSsid } from '@korrin/api/resources/ssids';
import { useBackButton } from '@korrin/components/newer/useBackButton';
import { useOfferRetry } from '@korrin/components/useOfferRetry';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { showToast } from '@korrin/design/toast';
import { errorMessageParser } from '@korrin/domain/failures';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId } from '@korrin/store/session';
import { SettingsHeading } from './SettingsHeading';

export interface SSIDOption {
  /**
   * Matched against the result of `selected` and also used as the React key, so it must be unique
   * within the list.
   */
  value: string;
  title: string;
  description: string;
}

interface SSIDOptionsProps {
  ssidNumber: number;
  title: string;
  /**
   * Also called before the SSID has been read, with an empty name.
   */
  text: (ssidName: string) => string;
  options: readonly SSIDOption[];
  selected: (ssid: Ssid) => string | undefined;
  changes: (value: string) => Partial<Ssid>;
  /** Returns the message to show after the choice was saved. */
  savedText: (value: string) => string;
}

/** A screen with the options for one setting of a Wi-Fi network. Each choice is saved at once. */
export const SSIDOptions = ({
  ssidNumber,
  title,
  text,
  options,
  selected,
  changes,
  savedText,
}: SSIDOptionsProps) => {
  const networkId = useCurrentNetworkId();
  const reading = useSsid({ networkId, ssidNumber });
  const ssid = reading.data;
  useOfferRetry(reading);
  const { mutateAsync } = useChangeSsid();
  useBackButton(ssid?.name);

  const choose = async (value: string) => {
    // Writes nothing until the SSID has been read, and shows an error instead.
    if (!ssid) return showToast(I18n.t('SERVER_ERROR_TEXT'), 'top');
    // Success and failure both become a text, so a failed write does not reject `choose`, and the
    // list can drop its promise. Without a text, no toast appears.
    const said = await mutateAsync({ networkId, ssidNumber, change: () => changes(value) }).then(
      () => savedText(value),
      (failure: unknown) => errorMessageParser(failure),
    );
    if (said) showToast(said, 'top');
  };
  return (
    <Screen addDefaultPadding>
      <SettingsHeading title={title} text={text(ssid?.name ?? '')} />
      <List>
        {options.map((option) => (
          <List.RadioItem
            key={option.value}
            title={option.title}
            description={option.description}
            radioValue={option.value}
            checkedRadioValue={ssid && selected(ssid)}
            onRadioValueChange={(value) => void choose(value)}
            rightAccessory={<Icon name="Gear" size={22} />}
          />
        ))}
      </List>
    </Screen>
  );
};
