/*
 * Draws a magnifying glass over a blue disc, with a shield and a cross inside the lens. Later
 * shapes cover earlier ones, so their order matters. The colours are fixed and don't follow the
 * theme.
 */
import Svg, { Circle, G, Path } from 'react-native-svg';
import { type NamedIconProps, surfaceProps } from '../iconProps';

/**
 * The result of `surfaceProps` is spread last, so it can replace the default width and height. The
 * rim's two circles, with radii 22.8 and 19, run in opposite directions, which leaves the lens
 * open under the `nonzero` rule.
 */
const SearchIcon = (props: NamedIconProps) => (
  <Svg width={75} height={76} viewBox="0 0 75 76" {...surfaceProps(props)}>
    <G fill="none" fillRule="evenodd">
      <Circle cx={37.5} cy={38} r={37.5} fill="#6665F6" />
      <Circle cx={36} cy={37.9} r={21.1} fill="#FFF" />
      <Path
        d="M36 15.1a22.8 22.8 0 1 1 0 45.6a22.8 22.8 0 1 1 0-45.6zM36 18.9a19 19 0 1 0 0 38a19 19 0 1 0 0-38z"
        fill="#BFCAFF"
        fillRule="nonzero"
      />
      <Path
        d="M61.51 59.39l-6.4-6.4a2.7 2.7 0 0 0 -3.82 0a2.7 2.7 0 0 0 0 3.82l6.4 6.4a2.7 2.7 0 0 0 3.82 0a2.7 2.7 0 0 0 0-3.82z"
        fill="#BFCAFF"
      />
      <G transform="translate(24 24)">
        <Path
          d="M12.29 4.06l6.6 2.6a.8 .8 0 0 1 .51 .74v6.2q0 6.75-7.09 9.74a.8 .8 0 0 1 -.62 0q-7.09-2.99-7.09-9.74v-6.2a.8 .8 0 0 1 .51-.74l6.6-2.6a.79 .79 0 0 1 .58 0z"
          fill="#6665F6"
        />
        <Path
          d="M12 12.19l-2.09-2.1a1 1 0 0 0 -1.42 0a1 1 0 0 0 0 1.42l2.1 2.09l-2.1 2.09a1 1 0 0 0 .71 1.71a1 1 0 0 0 .71-.29l2.09-2.1l2.09 2.1a1 1 0 0 0 1.71-.71a1 1 0 0 0 -.29-.71l-2.1-2.09l2.1-2.09a1 1 0 0 0 0-1.42a1 1 0 0 0 -1.42 0l-2.09 2.1z"
          fill="#FFF"
        />
      </G>
    </G>
  </Svg>
);

export default SearchIcon;
