/*
 * Draws a slider with a track, a filled part, marks and a thumb, and leaves all input to
 * `SliderControl`. That component calls the `drawing` function with its active state and reports
 * moves through `onValueChange`. The slider doesn't store its value, so the thumb moves only when
 * the caller passes a new one. Drawing and input have to agree on the thumb's size, which is why
 * it is passed on.
 */
import { View, type ViewStyle } from 'react-native';
import { Box } from './Box';
import { withAlpha } from './colors';
import { ShiftBy } from './Screen';
import { SliderControl, type SliderControlProps } from './SliderControl';
import { markedValues, placeOf } from './sliderSteps';
import { Text } from './Text';
import { useTheme } from './theme';

const TRACK_HEIGHT = 8;
const THUMB_SIZE = 24;
const MARK_SIZE = 4;
/**
 * Each label is centred on its mark: its left edge is (4 - 80) / 2 = -38, so it reaches from -38
 * to 42, around the mark's centre at 2. A longer text has to wrap within this width.
 */
const LABEL_WIDTH = 80;

export interface SliderProps
  extends Pick<
    SliderControlProps,
    'minimumValue' | 'maximumValue' | 'step' | 'onValueChange' | 'onRelease' | 'testID' | 'aria-label'
  > {
  value?: number;
  disabled?: boolean;
  /**
   * May return undefined for a value, which is then shown as the plain number. An empty string is
   * kept and shows no text.
   */
  valueFormatter?: (value: number) => string | undefined;
}

const centred: ViewStyle = { position: 'absolute', top: 0, bottom: 0, justifyContent: 'center' };
/**
 * Turns a fraction of the thumb's way into a CSS length: 0.25 becomes `25%`.
 */
const percent = (place: number) => `${place * 100}%` as const;

export const Slider = ({ value, disabled = false, valueFormatter, ...control }: SliderProps) => {
  const { color } = useTheme();
  const { minimumValue, maximumValue, step } = control;
  // Only a missing value falls back to the minimum; 0 is kept as a real value.
  const shown = value ?? minimumValue;
  const place = placeOf(shown, control);
  const textOf = (number: number) => valueFormatter?.(number) ?? `${number}`;

  // The filled part has to end at the thumb's centre. On a track 224 wide, the centre can travel
  // 224 - 24 = 200, from 12 to 212. At place 0.25, the fill has a content width of 50 plus a left
  // padding of 12, so it ends at 62, and the thumb's centre is at 12 + 50 = 62. This needs
  // `content-box`; otherwise the padding would count as part of the 50. The marks use the same
  // inset box as the thumb, so the two line up.
  const drawing = (isActive: boolean) => (
    <View style={{ height: THUMB_SIZE, justifyContent: 'center' }}>
      <View
        style={{
          height: TRACK_HEIGHT,
          borderRadius: TRACK_HEIGHT / 2,
          backgroundColor: color.default.border.medium.base,
        }}
      />
      {/* The thumb never leaves the track, so its centre stops half a thumb before each end. */}
      <View style={[centred, { left: 0, right: THUMB_SIZE / 2 }]}>
        <View style={{ marginLeft: THUMB_SIZE / 2 }}>
          <View
            style={{
              width: percent(place),
              marginLeft: -THUMB_SIZE / 2,
              paddingLeft: THUMB_SIZE / 2,
              boxSizing: 'content-box',
              height: TRACK_HEIGHT,
              borderRadius: TRACK_HEIGHT / 2,
              backgroundColor: color.control.bg.strong.base,
            }}
          />
        </View>
      </View>
      <View style={[centred, { left: THUMB_SIZE / 2, right: THUMB_SIZE / 2 }]}>
        {markedValues(control).map((mark) => (
          <View
            key={mark}
            style={{
              position: 'absolute',
              left: percent(placeOf(mark, control)),
              marginLeft: -MARK_SIZE / 2,
              width: MARK_SIZE,
              height: MARK_SIZE,
              borderRadius: MARK_SIZE,
              backgroundColor: color.control.iconIn.strong.disabled,
            }}
          >
            <View
              style={{
                position: 'absolute',
                top: 16,
                left: (MARK_SIZE - LABEL_WIDTH) / 2,
                width: LABEL_WIDTH,
                alignItems: 'center',
              }}
            >
              <Text>{textOf(mark)}</Text>
            </View>
          </View>
        ))}
        <View
          style={{
            position: 'absolute',
            left: percent(place),
            marginLeft: -THUMB_SIZE / 2,
            width: THUMB_SIZE,
            height: THUMB_SIZE,
            borderRadius: THUMB_SIZE / 2,
            borderWidth: 2,
            borderColor: color.control.border.strong.base,
            backgroundColor: color.inverse.icon.strong.base,
            boxShadow: isActive
              ? `0px 0px 0px 4px ${withAlpha(color.control.bg.strong.base, 0.25)}`
              : undefined,
          }}
        />
      </View>
    </View>
  );

  // The labels below the marks are positioned absolutely and take up no height, so a slider with a
  // step reserves 18 for them. Without a step, a row shows the two ends of the range instead, each
  // moved slightly to the right or left by `ShiftBy`.
  return (
    <View>
      <SliderControl
        {...control}
        value={shown}
        valueText={textOf(shown)}
        disabled={disabled}
        thumbSize={THUMB_SIZE}
      >
        {drawing}
      </SliderControl>
      {step ? (
        <View style={{ height: 18 }} />
      ) : (
        <Box flexDirection="row" justifyContent="space-between">
          <ShiftBy x={-4}>
            <Text>{textOf(minimumValue)}</Text>
          </ShiftBy>
          <ShiftBy x={12}>
            <Text>{textOf(maximumValue)}</Text>
          </ShiftBy>
        </Box>
      )}
    </View>
  );
};
