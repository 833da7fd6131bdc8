import { KEYBOARD_TYPE, SPACING } from '@korrin/domain/constants';
import {
  calculateSubnetRange,
  extractNetworkPrefixParts,
  extractSubnetMask,
  formatAddressPart,
  IP_ADDRESS_PART_COUNT,
  IP_ADDRESS_WITH_SUBNET_MAX_PART_COUNT,
  indexOfFirstEditableAddressPart,
  isIPv4,
  MAX_ADDRESS_PART_LENGTH,
  MAX_SUBNET_MASK_PART_LENGTH,
  SUBNET_MASK_INDEX,
} from '@korrin/domain/ipv4';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { KvoText } from './KvoText';
import { type MultiPartInputProps, MultiPartUnderlinedTextInput } from './MultiPartUnderlinedTextInput';

export interface IPAddressTextInputProps<Name = unknown> extends MultiPartInputProps {
  /** The address that fills the parts, with or without a prefix length such as "/24". */
  cidrAddress?: string | null;
  /** Fills and locks the parts that the prefix determines, and leaves the others blank. */
  leaveEditableBlank?: boolean;
  /** Adds a part for the length of the prefix. */
  includeSubnetMask?: boolean;
  placeholders?: readonly string[];
  editable?: boolean;
  /** Called with what is typed, even if it isn't a complete address yet. */
  onAddressChange?(address: string, name: Name): void;
  /** Passed to `onAddressChange` with every change. */
  name?: Name;
}

interface AddressState {
  cidrAddress?: string | null;
  /** The four numbers, followed by the prefix length if `includeSubnetMask` is set. */
  addressParts: readonly string[];
  firstEditableIndex: number;
}

/** The longest text of a part. A whole address must fit in, or the end of a pasted one would be lost. */
const LONGEST_PASTED = 64;

/** Typed after a number, one of these characters moves the focus to the next part. */
const SEPARATOR = /[./]/;

/** Returns what may have been inserted into the text `held`, for each place where the caret may have been. */
const addedTo = (held: string, text: string): string[] =>
  Array.from({ length: held.length + 1 }, (_, caret) => {
    const [before, after] = [held.slice(0, caret), held.slice(caret)];
    const isAround = text.startsWith(before) && text.endsWith(after);
    return isAround ? text.slice(before.length, text.length - after.length) : '';
  });

/** Returns the pasted address. It may have replaced the text of a part, or may have been inserted into it. */
const findPasted = (text: string, held: string): string | undefined =>
  [text, ...addedTo(held, text)]
    .map((address) => address.trim())
    .find((address) => isIPv4(address) || calculateSubnetRange(address));

const DEFAULT_PLACEHOLDERS = ['192', '168', '128', '20', '30'];

const deriveParts = ({
  cidrAddress,
  leaveEditableBlank = true,
  includeSubnetMask = false,
}: IPAddressTextInputProps): AddressState => {
  const given = cidrAddress ? extractNetworkPrefixParts(cidrAddress) : [];
  const length = cidrAddress ? extractSubnetMask(cidrAddress) : Number.NaN;
  const prefixLength = Number.isNaN(length) ? null : length;
  const firstEditableIndex = leaveEditableBlank ? indexOfFirstEditableAddressPart(prefixLength) : 0;
  const addressParts = Array.from(
    { length: includeSubnetMask ? IP_ADDRESS_WITH_SUBNET_MAX_PART_COUNT : IP_ADDRESS_PART_COUNT },
    (_, index) => {
      if (index === SUBNET_MASK_INDEX) return prefixLength === null ? '' : String(prefixLength);
      return leaveEditableBlank && index >= firstEditableIndex ? '' : (given[index] ?? '');
    },
  );
  return { cidrAddress, addressParts, firstEditableIndex };
};

/** An IPv4 address, typed number by number. */
export class IPAddressTextInput extends MultiPartUnderlinedTextInput<IPAddressTextInputProps, AddressState> {
  state: AddressState = deriveParts(this.props);

  static getDerivedStateFromProps(props: IPAddressTextInputProps, state: AddressState): AddressState | null {
    return props.cidrAddress === state.cidrAddress ? null : deriveParts(props);
  }

  keyboardType = KEYBOARD_TYPE.decimalPad;
  separator = <KvoText screenStyles={styles.dot}>.</KvoText>;

  get numParts(): number {
    return this.state.addressParts.length;
  }

  maxLength = LONGEST_PASTED;

  separatorForIndex(index: number): ReactNode {
    if (index === SUBNET_MASK_INDEX) return <KvoText screenStyles={styles.slash}>/</KvoText>;
    return super.separatorForIndex(index);
  }

  value(index: number): string {
    return this.state.addressParts[index];
  }

  placeholder(index: number): string | undefined {
    return (this.props.placeholders ?? DEFAULT_PLACEHOLDERS)[index];
  }

  editable(index: number): boolean {
    return (this.props.editable ?? true) && index >= this.state.firstEditableIndex;
  }

  isFirstEditableTextInputIndex(index: number): boolean {
    return index <= this.state.firstEditableIndex;
  }

  styleForPart() {
    return styles.part;
  }

  /** Returns the parts of a pasted address; `undefined` if there is none, or if it differs from a locked part. */
  private partsOfPasted(text: string, index: number): readonly string[] | undefined {
    const { addressParts, firstEditableIndex } = this.state;
    const cidrAddress = findPasted(text, addressParts[index]);
    if (!cidrAddress) return undefined;
    const pasted = deriveParts({ ...this.props, cidrAddress, leaveEditableBlank: false }).addressParts;
    const isFit = addressParts.every((part, at) => at >= firstEditableIndex || part === pasted[at]);
    return isFit ? addressParts.map((part, at) => pasted[at] || part) : undefined;
  }

  /** The part that the focus moved to when the part before it was finished. Typing replaces its number, and doesn't add to it. */
  private entered?: number;

  endFocusAtIndex(index: number): void {
    super.endFocusAtIndex(index);
    this.entered = index + 1;
  }

  onLeave(index: number): void {
    if (index === this.entered) this.entered = undefined;
  }

  onChangeText(given: string, index: number): void {
    const added = index === this.entered ? addedTo(this.state.addressParts[index], given).find(Boolean) : '';
    // When a part is full, the focus moves on by itself, so a dot that the user types after the number arrives in the next part.
    // Ignore this dot. A slow phone reports it together with the next digit.
    const typedOn = added?.replace(/^[./]/, '');
    if (added && !typedOn) return;
    this.entered = undefined;
    const text = typedOn || given;
    const pasted = this.partsOfPasted(text, index);
    const longest = index === SUBNET_MASK_INDEX ? MAX_SUBNET_MASK_PART_LENGTH : MAX_ADDRESS_PART_LENGTH;
    if (!pasted && text.length > longest) return;
    const typed = formatAddressPart(text);
    const addressParts = pasted ?? this.state.addressParts.map((part, at) => (at === index ? typed : part));
    const address = addressParts.slice(0, IP_ADDRESS_PART_COUNT).join('.');
    const ending = this.props.includeSubnetMask ? `/${addressParts[SUBNET_MASK_INDEX] ?? ''}` : '';
    this.props.onAddressChange?.(address + ending, this.props.name);
    // A part is complete after three digits, or when the user has typed a separator after its number.
    const isDone = text.length === MAX_ADDRESS_PART_LENGTH || (typed !== '' && SEPARATOR.test(text));
    if (isDone && !pasted) this.endFocusAtIndex(index);
    this.setState({ addressParts });
  }
}

const styles = StyleSheet.create({
  part: { width: '12%' },
  dot: { marginTop: SPACING.small, marginHorizontal: SPACING.tiny },
  slash: { marginTop: SPACING.small, marginHorizontal: SPACING.small },
});

export default IPAddressTextInput;
