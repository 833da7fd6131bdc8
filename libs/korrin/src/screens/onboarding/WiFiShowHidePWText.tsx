/*
 * Shows a password in a row with a lock icon and a button that reveals or hides it. The visibility
 * is local state: the button sets it and `HiddenPWText` reads it, so a newly mounted row starts
 * hidden.
 */
import { HiddenPWText } from '@korrin/components/HiddenPWText';
import { ShowHidePasswordButton } from '@korrin/components/inputButtons';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { SPACING } from '@korrin/domain/constants';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

/** The password of a Wi-Fi network, hidden until the user wants to see it. */
export const WiFiShowHidePWText = ({ psk }: { psk: string }) => {
  // The setter goes straight to the button, which must therefore call it with the new value and
  // not with a press event.
  const [showPassword, setShowPassword] = useState(false);
  return (
    <View style={styles.row}>
      <TavrinIcon name="lock" size="s" color={LEGACY_COLORS.secondaryTextColor} />
      <HiddenPWText psk={psk} showPassword={showPassword} screenStyle={styles.password} />
      <ShowHidePasswordButton onPress={setShowPassword} />
    </View>
  );
};

/**
 * `flexShrink` lets a long password give way, so that the icon and the button keep their room.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: SPACING.small },
  password: { flexShrink: 1 },
});

export default WiFiShowHidePWText;
