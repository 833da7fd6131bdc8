import { KvoText } from '@korrin/components/KvoText';
import {
  type MultiPartInputProps,
  MultiPartUnderlinedTextInput,
} from '@korrin/components/MultiPartUnderlinedTextInput';
import { selectFocused } from '@korrin/design/caret';
import { SPACING } from '@korrin/domain/constants';
import { removeSpaces } from '@korrin/domain/units';
import { makeTranslator } from '@korrin/i18n/scoped';
import { StyleSheet } from 'react-native';

const t = makeTranslator({ scope: 'PORT_FORWARDING' });

/** `undefined`, 0 and NaN mean that the field is empty. */
type Port = number | undefined;

interface PortRangeTextInputProps extends MultiPartInputProps {
  /** The initial values of the two fields. Later changes of these props have no effect. */
  startingPort?: Port;
  endingPort?: Port;
  onPortsChange?: (start: Port, end: Port) => void;
}

const PLACEHOLDERS = ['80', '65535'];
const MAX_PORT_LENGTH = 5;
const PORT = /^\d{0,5}$/;

/** The longest text of a field. A whole range must fit in, or the end of a pasted one would be lost. */
const LONGEST_PASTED = 20;

class PortParts extends MultiPartUnderlinedTextInput<PortRangeTextInputProps, { ports: readonly string[] }> {
  // Kept as texts: "080" stands between "8080" and "9080".
  state = { ports: [this.props.startingPort, this.props.endingPort].map((port) => String(port || '')) };

  numParts = 2;
  maxLength = LONGEST_PASTED;
  keyboardType = 'number-pad' as const;
  separator = <KvoText screenStyles={styles.separator}>-</KvoText>;

  value(index: number): string {
    return this.state.ports[index];
  }

  placeholder(index: number): string {
    return this.state.ports.some(Boolean) ? '' : PLACEHOLDERS[index];
  }

  editable(): boolean {
    return true;
  }

  styleForPart() {
    return styles.part;
  }

  /** True after five digits have moved the focus to the second field. Typing then replaces the old number there. */
  private isEntered = false;

  /** Zeros alone are saved as no port, so they don't stay in the field. */
  onLeave(index: number): void {
    if (index === 1) this.isEntered = false;
    this.setState(({ ports }) => ({ ports: ports.map((port) => (Number(port) ? port : '')) }));
  }

  onChangeText(given: string, index: number): void {
    const held = this.state.ports[index];
    const isAdded = index === 1 && this.isEntered && given.length > held.length;
    const typed = isAdded ? given.replace(held, '') : given;
    const [text, ending] = removeSpaces(typed).replace(/^-/, '').split('-');
    // Many users type or paste a range such as "80-90" into the first field.
    const isRange = index === 0 && ending !== undefined;
    const part = ending ?? text;
    // No port begins with a zero. Zeros that another digit has left behind stay, because the user is correcting that digit.
    const own = held || Number(part) ? part : '';
    const ports = isRange ? [text, ending] : this.state.ports.map((port, at) => (at === index ? own : port));
    if (!ports.every((port) => PORT.test(port))) return;
    this.props.onPortsChange?.(Number(ports[0]), Number(ports[1]));
    const isFull = !isRange && own.length === MAX_PORT_LENGTH;
    if (isRange || isFull) this.endFocusAtIndex(index);
    this.isEntered = isFull && index === 0;
    // In browsers, the caret may still be between the old digits.
    if (this.isEntered) selectFocused();
    this.setState({ ports });
  }
}

/** One port, or the first and the last of several. */
export const PortRangeTextInput = ({
  footer = t('PORT_RANGE_FOOTER'),
  ...props
}: PortRangeTextInputProps) => <PortParts {...props} footer={footer} />;

const styles = StyleSheet.create({
  part: { width: '20%' },
  separator: { marginTop: SPACING.small, marginHorizontal: SPACING.small },
});
