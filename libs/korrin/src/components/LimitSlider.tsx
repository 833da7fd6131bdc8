import { Slider } from '@korrin/design/Slider';
import { SPACING } from '@korrin/domain/constants';
import { getLimitByIndex, TRAFFIC_SHAPING_USAGE_INCREMENTS } from '@korrin/domain/shaping';
import { makeTranslator } from '@korrin/i18n/scoped';
import { StyleSheet, View } from 'react-native';
import { KvoText } from './KvoText';

const examples = makeTranslator({ scope: 'SET_USAGE.LIMIT_EXAMPLES' });

/** The last step with an example of its own. Higher steps show the same example. */
const LAST_EXAMPLE = 6;

interface LimitSliderProps {
  label: string;
  limitIndex: number;
  /** The limit of the current step, as text. */
  limitSpeed?: string;
  onValueChange: (limitIndex: number) => void;
}

/** A slider for a speed limit, with an example of what that speed is enough for. */
export const LimitSlider = ({
  label,
  limitIndex,
  limitSpeed = getLimitByIndex(limitIndex),
  onValueChange,
}: LimitSliderProps) => (
  <View style={styles.slider}>
    <Slider
      aria-label={label}
      minimumValue={0}
      maximumValue={TRAFFIC_SHAPING_USAGE_INCREMENTS}
      step={1}
      value={limitIndex}
      valueFormatter={getLimitByIndex}
      onValueChange={onValueChange}
    />
    <KvoText screenStyles={styles.caption}>
      {examples(`STEP_${Math.min(limitIndex, LAST_EXAMPLE)}`, { limit: limitSpeed })}
    </KvoText>
  </View>
);

const styles = StyleSheet.create({
  // Leaves room for the labels of the first and the last step, which extend beyond the slider.
  slider: { marginHorizontal: SPACING.large },
  caption: { textAlign: 'center', marginTop: SPACING.small },
});
