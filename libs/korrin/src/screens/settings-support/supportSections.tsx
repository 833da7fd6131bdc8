/*
 * Renders two sections of a support form: the chosen devices and the wish to be called. Neither
 * keeps state of its own. The values come in as props, and each tap or input goes back through a
 * callback, so the parent has to pass new props before anything changes on screen.
 */
import { InputRow } from '@korrin/components/InputRow';
import { KvoSegmentedControl } from '@korrin/components/KvoSegmentedControl';
import { KvoText } from '@korrin/components/KvoText';
import { TouchableText } from '@korrin/components/TouchableText';
import { KEYBOARD_TYPE, RETURN_KEY, SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { platformSelect } from '@korrin/platform/build';
import { normalizedFontSize } from '@korrin/tokens/legacyTheme';
import { Fragment, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { RelatedDevice } from './relatedDevices';

const t = makeTranslator({ scope: 'SUPPORT' });

/** A device in a list. `onClose` removes it from the list. */
export interface DeviceRow extends RelatedDevice {
  onPress?: () => void;
  onClose?: () => void;
}

/**
 * `removeDevice` is called for each row while rendering, so it may only return the handler. If it
 * removed the device directly, drawing the list would change it.
 */
interface DevicesSectionProps {
  /**
   * Serials must be unique here, because they are the React keys of the rows.
   */
  devices: readonly RelatedDevice[];
  showHardwareList: () => void;
  /**
   * Gets the rows in list order, with `selected` false and an `onPress` that does nothing, so in
   * this section a row only reacts to `onClose`.
   */
  renderDeviceRow: (row: DeviceRow, index: number) => ReactNode;
  /** Returns a function that removes the device with this serial from the list. */
  removeDevice: (serial: string) => () => void;
}

/** The hardware that a support case is about. */
export const DevicesSection = ({
  devices,
  showHardwareList,
  renderDeviceRow,
  removeDevice,
}: DevicesSectionProps) => (
  <View style={styles.section}>
    <KvoText textStyle="small" screenStyles={styles.label}>
      {t('SECTION.DEVICES')}
    </KvoText>
    {devices.map((entry, index) => (
      <Fragment key={entry.device.serial}>
        {renderDeviceRow(
          { ...entry, selected: false, onPress: () => {}, onClose: removeDevice(entry.device.serial) },
          index,
        )}
      </Fragment>
    ))}
    <TouchableText
      text={t('SELECT_HARDWARE_BUTTON')}
      onPress={showHardwareList}
      screenStyles={styles.button}
      testID="SELECT_HARDWARE_BUTTON"
    />
  </View>
);

interface PhoneSectionProps {
  /**
   * True selects the first segment and shows the number field. False selects the second and takes
   * the field away, while `number` stays with the parent.
   */
  showNumber: boolean;
  number?: string;
  /**
   * Gets 0 for a call and 1 for email only, in the order of `values`. The parent must turn 0 into
   * `showNumber` true, or the selection and the field don't follow the tap.
   */
  onTabPress: (index: number) => void;
  onChangeNumber?: (number: string) => void;
  /**
   * Runs when the user submits the number with a return key of type "next", so the parent can move
   * on to another field.
   */
  onSubmitEditing?: () => void;
}

/** Asks whether the user wants to be called, and at which number. */
export const PhoneSection = ({
  showNumber,
  number,
  onTabPress,
  onChangeNumber,
  onSubmitEditing,
}: PhoneSectionProps) => (
  <View style={styles.section}>
    <KvoText textStyle="small" screenStyles={styles.label}>
      {t('SECTION.PHONE_TOGGLE')}
    </KvoText>
    <KvoSegmentedControl
      values={[t('CONTACT_OPTIONS.PHONE'), t('CONTACT_OPTIONS.EMAIL_ONLY')]}
      selectedIndex={showNumber ? 0 : 1}
      onTabPress={onTabPress}
      screenStyles={styles.label}
    />
    {showNumber && (
      <InputRow
        value={number}
        placeholder={t('PLACEHOLDER.NUMBER')}
        onChangeText={onChangeNumber}
        returnKeyType={RETURN_KEY.next}
        onSubmitEditing={onSubmitEditing}
        keyboardType={platformSelect({
          ios: KEYBOARD_TYPE.numbersAndPunctuation,
          android: KEYBOARD_TYPE.phonePad,
          web: KEYBOARD_TYPE.phonePad,
        })}
      >
        {t('SECTION.PHONE')}
      </InputRow>
    )}
  </View>
);

/**
 * Defined after the components that use it, which works because they read it only when they
 * render, after the module has loaded.
 */
const styles = StyleSheet.create({
  section: { marginTop: SPACING.large },
  label: { marginHorizontal: SPACING.default },
  button: { fontSize: normalizedFontSize(16), textAlign: 'center', padding: SPACING.default },
});
