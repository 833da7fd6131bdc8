/*
 * Draws a filled circle in the given colour. The even-odd rule turns the tick inside it into a
 * hole that shows the background.
 */
import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import type { NamedIconProps } from '../iconProps';

const CheckedCircleFilled = ({ color, style }: NamedIconProps) => (
  <View style={style}>
    <Svg width={16} height={16} viewBox="0 96 960 960">
      <Path
        d="M480 176a400 400 0 1 1 0 800a400 400 0 1 1 0-800zM423 776l286-286-58-58-228 228-114-114-58 58z"
        fill={color}
        fillRule="evenodd"
      />
    </Svg>
  </View>
);

export default CheckedCircleFilled;
