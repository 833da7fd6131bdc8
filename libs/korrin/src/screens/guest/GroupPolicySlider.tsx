import { ConfigHeader } from '@korrin/components/ConfigHeader';
import { KvoText } from '@korrin/components/KvoText';
import { Slider } from '@korrin/design/Slider';
import { SPACING } from '@korrin/domain/constants';
import { getLimitByIndex, TRAFFIC_SHAPING_USAGE_INCREMENTS } from '@korrin/domain/shaping';
import { makeTranslator } from '@korrin/i18n/scoped';
import { StyleSheet, View } from 'react-native';

const t = makeTranslator({ scope: 'CONFIGURE_IPSK' });
const examples = makeTranslator({ scope: 'SET_USAGE.LIMIT_EXAMPLES' });

/** From here on, everything works. */
const LAST_EXAMPLE = 6;

interface GroupPolicySliderProps {
  limitIndex: number;
  /** The limit of that step, in words. */
  limitSpeed: string;
  onValueChange: (limitIndex: number) => void;
}

/** Chooses how fast people may be, and says what that is enough for. */
export const GroupPolicySlider = ({ limitIndex, limitSpeed, onValueChange }: GroupPolicySliderProps) => (
  <>
    <ConfigHeader title={t('LIMITATIONS')} description={t('LIMITATIONS_SUBHEADER')} />
    <View style={styles.slider}>
      <Slider
        aria-label={t('LIMITATIONS')}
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
  </>
);

const styles = StyleSheet.create({
  // The labels of the first and the last step stand out on both sides.
  slider: { marginHorizontal: SPACING.large },
  caption: { textAlign: 'center', marginTop: SPACING.small },
});
