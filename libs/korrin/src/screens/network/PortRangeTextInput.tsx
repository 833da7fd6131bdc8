import { KvoText } from '@korrin/components/KvoText';
import {
  type MultiPartInputProps,
  MultiPartUnderlinedTextInput,
} from '@korrin/components/MultiPartUnderlinedTextInput';
import { SPACING } from '@korrin/domain/constants';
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

class PortParts extends MultiPartUnderlinedTextInput<PortRangeTextInputProps, { ports: [Port, Port] }> {
  state: { ports: [Port, Port] } = { ports: [this.props.startingPort, this.props.endingPort] };

  numParts = 2;
  maxLength = MAX_PORT_LENGTH;
  keyboardType = 'number-pad' as const;
  separator = <KvoText screenStyles={styles.separator}>-</KvoText>;

  value(index: number): string {
    return this.state.ports[index] ? String(this.state.ports[index]) : '';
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

  onChangeText(text: string, index: number): void {
    const [start, end] = this.state.ports;
    const ports: [Port, Port] = index === 0 ? [Number(text), end] : [start, Number(text)];
    this.props.onPortsChange?.(...ports);
    if (text.length === MAX_PORT_LENGTH) this.endFocusAtIndex(index);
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
