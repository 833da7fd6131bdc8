/*
 * Lets the user pick the channel, the transmit power and, for 5 GHz only, the channel width of one
 * band. The screen keeps its own copy of the settings for display. Every change goes through
 * `change`, which updates that copy and reports the complete new settings to the opener in the
 * same step, so there is no save button and no unsaved state here.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { KvoText } from '@korrin/components/KvoText';
import { PickerModalRow } from '@korrin/components/PickerModal';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { Slider } from '@korrin/design/Slider';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { BandSettings } from '../devices/radio/radioOptions';
import {
  getChannelOptions,
  getFiveGhzChannelWidthOptions,
  getPowerLabel,
  getRadioPowerLimits,
  optionOf,
  type RadioBand,
} from './radioBands';

const t = makeTranslator({ scope: 'RADIO_SETTINGS.HARDWARE' });

interface ChoiceRowProps {
  label: string;
  title: string;
  options: ReturnType<typeof getChannelOptions>;
  /**
   * The value may match none of the options. The row then has no subtitle and the picker has no
   * selected item.
   */
  value: number | string | null | undefined;
  onChange: (value: number | null) => void;
}

/**
 * A row that shows the chosen option and opens a picker to change it. It keeps only whether the
 * picker is open; the value belongs to the parent.
 */
const ChoiceRow = ({ label, title, options, value, onChange }: ChoiceRowProps) => {
  const [isOpen, setIsOpen] = useState(false);
  const selected = optionOf(options, value);
  return (
    <PickerModalRow
      label={label}
      title={title}
      subtitle={selected?.label}
      items={options}
      selectedValue={selected?.value}
      visible={isOpen}
      onPress={() => setIsOpen(true)}
      onExit={() => setIsOpen(false)}
      onValueSelect={(chosen) => {
        setIsOpen(false);
        // The picker returns a bare value, so its option is looked up again. This gives `onChange`
        // the option's own value, which may be null, and ignores a value that isn't on the list.
        const option = optionOf(options, chosen);
        if (option) onChange(option.value);
      }}
    />
  );
};

export interface RadioSettingsParams {
  band: RadioBand;
  radioSettings: BandSettings;
  /** Called at every change, so that none is lost however the user leaves the screen. */
  updateSettings: (band: RadioBand, settings: BandSettings) => void;
}

/** Edits one band of an access point. The screen that opened this one saves the changes. */
const RadioSettingsScreen = ({ band, radioSettings, updateSettings }: RadioSettingsParams) => {
  const navigation = useCloseButton({ side: 'headerLeft' });
  const isFiveGhz = band === 'fiveGhzSettings';
  const heading = t(isFiveGhz ? 'FIVE_GHZ.LABEL' : 'TWO_GHZ.LABEL');
  useLayoutEffect(() => navigation.setOptions({ title: heading }), [navigation, heading]);

  // `radioSettings` is read on the first render only. From then on this copy is the current one,
  // and later changes of the parameter have no effect.
  const [settings, setSettings] = useState(radioSettings);
  // The new settings are built once and given to both sides, so the display and the opener's draft
  // can't differ. The opener replaces the whole band, so the unchanged fields must be included.
  const change = (changes: Partial<BandSettings>) => {
    const next = { ...settings, ...changes };
    setSettings(next);
    updateSettings(band, next);
  };

  // The slider runs from `min` to one step past `max`, and the extra step stands for automatic
  // power. If `max` were 20, the slider would end at 21: step 20 stores 20, and step 21 stores
  // null.
  const { min, max } = getRadioPowerLimits(band);
  /** The last step of the slider leaves the choice to the cloud. */
  const auto = max + 1;
  const powerOf = (step: number) => (step > max ? null : step);
  // Both null and 0 count as automatic here, so the slider then stands on its last step.
  const shown = settings.targetPower || auto;
  // The labels of the last two steps would overlap, so one of them is hidden.
  const hidden = shown === max ? auto : max;
  return (
    <FullScreenContainerView withScroll>
      <ChoiceRow
        label={t('CHANNEL.LABEL')}
        title={t('CHANNEL.TITLE')}
        options={getChannelOptions(band)}
        value={settings.channel}
        onChange={(channel) => change({ channel })}
      />
      {isFiveGhz && (
        <ChoiceRow
          label={t('CHANNEL_WIDTH.LABEL')}
          title={t('CHANNEL_WIDTH.TITLE')}
          options={getFiveGhzChannelWidthOptions()}
          value={settings.channelWidth}
          onChange={(channelWidth) => change({ channelWidth })}
        />
      )}
      <View style={styles.power}>
        <View style={styles.caption}>
          <KvoText>{t('TARGET_POWER.LABEL')}</KvoText>
          <KvoText>{getPowerLabel(settings.targetPower)}</KvoText>
        </View>
        <Slider
          aria-label={t('TARGET_POWER.LABEL')}
          minimumValue={min}
          maximumValue={auto}
          step={1}
          value={shown}
          valueFormatter={(step) => (step === hidden ? '' : String(powerOf(step) ?? t('AUTO')))}
          onValueChange={(step) => change({ targetPower: powerOf(step) })}
        />
      </View>
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({
  power: { margin: SPACING.default, rowGap: SPACING.default },
  caption: { flexDirection: 'row', justifyContent: 'space-between' },
});

export default RadioSettingsScreen;
