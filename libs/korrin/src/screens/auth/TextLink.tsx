import { KvoText } from '@korrin/components/KvoText';
import { Touchable } from '@korrin/components/Touchable';
import type { TextStyleName } from '@korrin/components/typography';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { StyleSheet, View } from 'react-native';

interface TextLinkProps {
  text: string;
  onPress: () => void;
  textStyle?: TextStyleName;
  testID?: string;
}

/** A text in the theme's colour that can be pressed, with room for a thumb. */
export const TextLink = ({ text, onPress, textStyle = 'small', testID }: TextLinkProps) => {
  const { navigation } = useThemeColors();
  return (
    <Touchable transparentBackground onPress={onPress} testID={testID}>
      <View style={styles.area}>
        <KvoText textStyle={textStyle} screenStyles={{ color: navigation.primary }}>
          {text}
        </KvoText>
      </View>
    </Touchable>
  );
};

const styles = StyleSheet.create({ area: { paddingVertical: SPACING.medium } });

export default TextLink;
