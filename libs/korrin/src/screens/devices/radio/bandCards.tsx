/*
 * Draws the controls for one band's transmit power, channel width and channel. The cards keep no
 * state: they show `settings`, report a change through `onChange`, and get the new value back as
 * props. In all three settings null means automatic, and the limits and options come from the
 * band's entry in `bands`.
 */
import { Card } from '@korrin/design/Card';
import { Checkbox } from '@korrin/design/Checkbox';
import { List } from '@korrin/design/List';
import { Slider } from '@korrin/design/Slider';
import { Text } from '@korrin/design/Text';
import { makeTranslator } from '@korrin/i18n/scoped';
import { type BandSettings, bands, type WirelessBand } from './radioOptions';

const t = makeTranslator({ scope: 'RADIO_SETTINGS' });

interface BandCardProps {
  band: WirelessBand;
  settings: BandSettings;
  /**
   * Gets only the field that changed, so the receiver has to merge it into the other settings.
   */
  onChange: (changes: Partial<BandSettings>) => void;
}

export const TargetPowerCard = ({ band, settings: { targetPower }, onChange }: BandCardProps) => {
  // The slider can't show null, so automatic power puts it at `min`. Moving it sets a number and
  // thereby ends automatic mode, and clearing the checkbox starts again from `min`.
  const { min, max } = bands[band].power;
  const title = t('HARDWARE.TARGET_POWER.LABEL');
  return (
    <Card gap="sm">
      <Card.Header
        title={title}
        rightAccessory={
          <Text size="p1">{targetPower === null ? t('VARAz3.AUTO') : `${targetPower} dBm`}</Text>
        }
      />
      <Slider
        aria-label={title}
        minimumValue={min}
        maximumValue={max}
        step={1}
        value={targetPower ?? min}
        onValueChange={(power) => onChange({ targetPower: power })}
      />
      <Checkbox
        checked={targetPower === null}
        onValueChange={(isAuto) => onChange({ targetPower: isAuto ? null : min })}
      >
        {t('VARAz3.SET_TO_AUTO')}
      </Checkbox>
    </Card>
  );
};

interface ChoiceProps<Value> {
  label: string;
  options: readonly { label: string; value: number }[];
  value: Value | null | undefined;
  onChange: (value: number | null) => void;
}

/**
 * Puts an automatic option with the value null before the band's own. Labels serve as keys and
 * must differ within a list. The comma in `<Value,>` keeps TSX from reading the type parameter as
 * a tag.
 */
const Choice = <Value,>({ label, options, value, onChange }: ChoiceProps<Value>) => (
  <List label={label}>
    {[{ label: t('VARAz3.AUTO'), value: null }, ...options].map((option) => (
      <List.RadioItem<unknown>
        key={option.label}
        title={option.label}
        radioValue={option.value}
        checkedRadioValue={value}
        onRadioValueChange={() => onChange(option.value)}
      />
    ))}
  </List>
);

/**
 * A band without a choice of widths has an empty list. The result is then `false`, for which React
 * draws nothing.
 */
export const ChannelWidthCard = ({ band, settings, onChange }: BandCardProps) =>
  bands[band].widths.length > 0 && (
    <Choice
      label={t('HARDWARE.CHANNEL_WIDTH.TITLE')}
      options={bands[band].widths}
      value={settings.channelWidth}
      onChange={(channelWidth) => onChange({ channelWidth })}
    />
  );

export const ChannelCard = ({ band, settings, onChange }: BandCardProps) => (
  <Choice
    label={t('HARDWARE.CHANNEL.TITLE')}
    options={bands[band].channels}
    value={settings.channel}
    onChange={(channel) => onChange({ channel })}
  />
);
