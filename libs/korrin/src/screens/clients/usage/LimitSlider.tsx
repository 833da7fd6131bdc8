import { KvoText } from '@korrin/components/KvoText';
import { Slider } from '@korrin/design/Slider';
import { SPACING } from '@korrin/domain/constants';
import { TRAFFIC_SHAPING_LIMIT_VALUES, TRAFFIC_SHAPING_USAGE_INCREMENTS } from '@korrin/domain/shaping';
import { formatTransferBitsPerSecond } from '@korrin/domain/traffic';
import { I18n } from '@korrin/i18n/translator';
import { StyleSheet, View } from 'react-native';

interface LimitSliderProps {
  /** The limit's position on the slider. */
  position: number;
  onChange: (position: number) => void;
  disabled?: boolean;
  /** What the chosen limit means. */
  children: string;
}

export const LimitSlider = ({ position, onChange, disabled, children }: LimitSliderProps) => (
  <View style={styles.block}>
    {/* The labels of the first and the last step are centred on the slider's ends, so they need room beside it. */}
    <View style={[styles.slider, disabled && styles.disabled]}>
      <Slider
        aria-label={I18n.t('SET_USAGE.TITLE')}
        minimumValue={0}
        maximumValue={TRAFFIC_SHAPING_USAGE_INCREMENTS}
        step={1}
        value={position}
        disabled={disabled}
        valueFormatter={(step) => formatTransferBitsPerSecond(TRAFFIC_SHAPING_LIMIT_VALUES[step])}
        onValueChange={onChange}
      />
    </View>
    <KvoText>{children}</KvoText>
  </View>
);

const styles = StyleSheet.create({
  block: { margin: SPACING.default, rowGap: SPACING.default },
  slider: { marginHorizontal: SPACING.default },
  disabled: { opacity: 0.4 },
});
