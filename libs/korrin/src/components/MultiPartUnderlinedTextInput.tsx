import { RETURN_KEY, SPACING } from '@korrin/domain/constants';
import { isWeb, platformSelect } from '@korrin/platform/build';
import { Fragment, PureComponent, type ReactNode } from 'react';
import {
  type ColorValue,
  Keyboard,
  type KeyboardTypeOptions,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { ContextHelp } from './ContextHelp';
import type { Features } from './contextHelpTopics';
import { KvoText } from './KvoText';
import type { KvoTextInputHandle } from './KvoTextInput';
import { NavigationInputAccessoryView } from './NavigationInputAccessoryView';
import { UnderlinedTextInput } from './UnderlinedTextInput';

export interface MultiPartInputProps {
  title?: string;
  /** The topic of the help icon beside the title. */
  context?: Features;
  footer?: string;
  testID?: string;
}

let accessoryCount = 0;
/** Returns a unique id. The iOS keyboard uses it to find the bar that belongs to a field. */
const nextAccessoryID = () => {
  accessoryCount += 1;
  return `inputAccessoryView-${accessoryCount}`;
};

/** A value that is typed in pieces, one small field each. Subclasses say what the pieces are. */
export abstract class MultiPartUnderlinedTextInput<
  Props extends MultiPartInputProps = MultiPartInputProps,
  State = object,
> extends PureComponent<Props, State> {
  private parts: (KvoTextInputHandle | null)[] = [];

  abstract numParts: number;
  abstract maxLength: number | ((index: number) => number);
  abstract keyboardType: KeyboardTypeOptions;
  /** Drawn between two parts. */
  abstract separator: ReactNode;

  abstract value(index: number): string | undefined;
  abstract placeholder(index: number): string | undefined;
  abstract editable(index: number): boolean;
  /** The width of a part. Not used in the browser, where the parts share the row equally. */
  abstract styleForPart(index: number): StyleProp<ViewStyle>;
  abstract onChangeText(text: string, index: number): void;

  /** `undefined` means the theme's own colour. */
  placeholderTextColor(): ColorValue | undefined {
    return undefined;
  }

  /** Called when a part is pressed or loses the focus. */
  onLeave(_index: number): void {}

  separatorForIndex(index: number): ReactNode {
    return index === 0 ? null : this.separator;
  }

  isFirstEditableTextInputIndex(index: number): boolean {
    return index <= 0;
  }

  focusOnIndex(index: number): void {
    this.parts[index]?.focus();
  }

  prevFocusAtIndex(index: number): void {
    if (this.isFirstEditableTextInputIndex(index)) Keyboard.dismiss();
    else this.focusOnIndex(index - 1);
  }

  endFocusAtIndex(index: number): void {
    if (index >= this.parts.length - 1) Keyboard.dismiss();
    else this.focusOnIndex(index + 1);
  }

  private renderPart(index: number): ReactNode {
    const { title, testID } = this.props;
    const accessoryID = nextAccessoryID();
    const placeholderTextColor = this.placeholderTextColor();
    const leave = () => this.onLeave(index);
    return (
      <Fragment key={index}>
        {this.separatorForIndex(index)}
        {/* In an address, typing replaces the number of a part to which the focus has moved by itself. Pressing the part calls
            `leave`, so that typing corrects its number. */}
        <View
          style={isWeb() ? styles.share : this.styleForPart(index)}
          {...{ onMouseDown: leave, onTouchStart: leave }}
        >
          <UnderlinedTextInput
            ref={(part) => {
              this.parts[index] = part;
            }}
            value={this.value(index)}
            maxLength={typeof this.maxLength === 'number' ? this.maxLength : this.maxLength(index)}
            editable={this.editable(index)}
            placeholder={this.placeholder(index)}
            {...(placeholderTextColor !== undefined && { placeholderTextColor })}
            textStyle={styles.part}
            returnKeyType={RETURN_KEY.next}
            keyboardType={this.keyboardType}
            inputAccessoryViewID={accessoryID}
            onChangeText={(text) => this.onChangeText(text, index)}
            onSubmitEditing={() => this.endFocusAtIndex(index)}
            onEndEditing={leave}
            testID={`${testID ? `${testID}.` : ''}UNDERLINE_TEXT_INPUT - ${index}`}
            accessibilityLabel={`${title ?? ''} ${index + 1}`.trim()}
          />
        </View>
        {!isWeb() && (
          <NavigationInputAccessoryView
            nativeID={accessoryID}
            onPrevPress={() => this.prevFocusAtIndex(index)}
            onNextPress={() => this.endFocusAtIndex(index)}
            onExitPress={() => Keyboard.dismiss()}
          />
        )}
      </Fragment>
    );
  }

  render(): ReactNode {
    const { title, context, footer, testID } = this.props;
    return (
      <View testID={testID}>
        {title && (
          <View style={styles.title}>
            <KvoText textStyle="smallSecondary" screenStyles={styles.text}>
              {title}
            </KvoText>
            {context && <ContextHelp context={context} />}
          </View>
        )}
        <View style={styles.row}>
          {Array.from({ length: this.numParts }, (_, index) => this.renderPart(index))}
        </View>
        {footer && (
          <KvoText textStyle="smallSecondary" screenStyles={styles.text}>
            {footer}
          </KvoText>
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  title: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
  text: { marginTop: SPACING.small },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    // Half of a narrow window has no room for three digits in each part.
    ...platformSelect<ViewStyle>({ web: { maxWidth: '50%', minWidth: 240 }, mobile: {} }),
  },
  share: { flex: 1 },
  part: { textAlign: 'center' },
});

export default MultiPartUnderlinedTextInput;
