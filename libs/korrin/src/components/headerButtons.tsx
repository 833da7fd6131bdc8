/*
 * Makes the buttons for the headers of screens. Four private components draw a text, an image, a
 * glyph of an icon font or a TavrinIcon, in the primary navigation colour of the theme as long as
 * they can be pressed. Small factories bind a title or picture, a name and a test id to one of
 * them, and return a component that needs only `HeaderButtonProps`. Translation keys are bound
 * untranslated and looked up at each render, so the language needn't be known when the module
 * loads.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { iconLibraryMapping } from '@korrin/images/iconFonts';
import addPicture from '@korrin/images/navBar/add.png';
import addPictureWeb from '@korrin/images/navBar/add_web.png';
import exitPicture from '@korrin/images/navBar/exit-circle.png';
import floorPlanPicture from '@korrin/images/navBar/floor-plan.png';
import manualPicture from '@korrin/images/navBar/user-manual.png';
import { isWeb, platformSelect } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { Children, type ReactNode } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, Text, View } from 'react-native';
import PressableOpacity from './PressableOpacity';
import { TavrinIcon } from './TavrinIcon';

export interface HeaderButtonProps {
  onPress?: () => void;
  /** Has an effect only on buttons with a text. */
  disabled?: boolean;
  testID?: string;
}

interface StyledButtonProps extends HeaderButtonProps {
  title?: string;
}

const StyledButton = ({ onPress, title, disabled, testID }: StyledButtonProps) => {
  const { navigation, inactive } = useThemeColors();
  // Without a colour, the browser would draw the disabled text in black, as if the button could be pressed.
  const disabledColor = inactive?.color ?? LEGACY_COLORS.secondaryTextColor;
  return (
    <PressableOpacity onPress={onPress} disabled={disabled} testID={testID}>
      <Text style={[styles.title, styles.spaced, { color: disabled ? disabledColor : navigation.primary }]}>
        {title}
      </Text>
    </PressableOpacity>
  );
};

interface PictureButtonProps extends HeaderButtonProps {
  /** The translation key of the button's name for screen readers. A text that isn't a key is used as it is. */
  label: string;
}

interface ImageButtonProps extends PictureButtonProps {
  source: ImageSourcePropType;
}

/**
 * `tintColor` paints over the picture's own colours, so only its shape matters and it follows the
 * theme. The label is the only name that a screen reader gets, since there is no text.
 */
const ImageButton = ({ onPress, source, testID, label }: ImageButtonProps) => {
  const { navigation } = useThemeColors();
  return (
    <PressableOpacity onPress={onPress} testID={testID} accessibilityLabel={I18n.t(label)}>
      <Image source={source} tintColor={navigation.primary} style={[styles.picture, styles.spaced]} />
    </PressableOpacity>
  );
};

interface GlyphButtonProps extends PictureButtonProps {
  library: keyof typeof iconLibraryMapping;
  /**
   * Without a glyph the button is empty, but it keeps its size and can still be pressed.
   */
  glyph?: string;
}

/** Draws a glyph of an icon font as text, so that it needn't be turned into an image first. */
const GlyphButton = ({ onPress, library, glyph, testID, label }: GlyphButtonProps) => {
  const { navigation } = useThemeColors();
  // The capital letter is needed: JSX would take a lower-case name for a built-in element.
  const Glyph = iconLibraryMapping[library];
  return (
    <PressableOpacity onPress={onPress} testID={testID} accessibilityLabel={I18n.t(label)}>
      <View style={[styles.picture, styles.spaced]}>
        {glyph && <Glyph name={glyph} size={SPACING.large} color={navigation.primary} />}
      </View>
    </PressableOpacity>
  );
};

interface IconButtonProps extends PictureButtonProps {
  name: string;
  size: number;
}

/**
 * Unlike the other kinds, this one doesn't use the `spaced` style, so it adds no margin of its own
 * in the browser.
 */
const IconButton = ({ onPress, name, size, testID, label }: IconButtonProps) => {
  const { navigation } = useThemeColors();
  return (
    <PressableOpacity onPress={onPress} testID={testID} accessibilityLabel={I18n.t(label)}>
      <TavrinIcon name={name} size={size} color={navigation.primary} />
    </PressableOpacity>
  );
};

/**
 * The order of the props counts. `title` comes after the spread, so a caller can't replace it,
 * while the caller's `testID` goes before the bound one: SAVE_BUTTON is used only if none is
 * passed.
 */
const textButton = (titleKey: string, testID?: string) => (props: HeaderButtonProps) => (
  <StyledButton {...props} title={I18n.t(titleKey)} testID={props.testID ?? testID} />
);

/**
 * Here the bound `testID` and `label` come after the spread and win over the caller's, unlike the
 * test id in `textButton`. The same is true of `glyphButton` and `iconButton`.
 */
const imageButton =
  (source: ImageSourcePropType, testID: string, label: string) => (props: HeaderButtonProps) => (
    <ImageButton {...props} source={source} testID={testID} label={label} />
  );

const glyphButton =
  (library: GlyphButtonProps['library'], glyph: string | undefined, testID: string, label: string) =>
  (props: HeaderButtonProps) => (
    <GlyphButton {...props} library={library} glyph={glyph} testID={testID} label={label} />
  );

const iconButton = (name: string, testID: string, label: string) => (props: HeaderButtonProps) => (
  <IconButton {...props} name={name} size={24} testID={testID} label={label} />
);

/**
 * These components are made once, as the module loads. If a factory were called during a render,
 * React would see a new component type each time and mount the button again.
 */
export const SaveButton = textButton('SAVE', 'SAVE_BUTTON');
export const CancelButton = textButton('CANCEL', 'CANCEL_BUTTON');
export const CloseButton = textButton('CLOSE', 'CLOSE_BUTTON');
export const DoneButton = textButton('DONE', 'DONE_BUTTON');
export const EditButton = textButton('EDIT', 'EDIT_BUTTON');
export const NextButton = textButton('NEXT', 'NEXT_BUTTON');
export const ResetButton = textButton('RESET', 'RESET_BUTTON');
export const TextAddButton = textButton('ADD', 'TEXT_ADD_BUTTON');
export const SettingsButton = textButton('SETTINGS_WORD', 'SETTINGS_BUTTON');
export const PreviewFileButton = textButton('PREVIEW_FILE', 'PREVIEW_FILE_BUTTON');
export const PDFShareButton = textButton('SSID_SHARE.PDF_BUTTON', 'PDF_SHARE_BUTTON');
/**
 * No test id is bound, so there is one only if the caller passes it.
 */
export const SetUsageButton = textButton('SET_USAGE.BUTTON');

/**
 * The title is a plain character and needs no translation.
 */
export const BackButton = (props: HeaderButtonProps) => (
  <StyledButton {...props} title="<" testID="BACK_BUTTON" />
);
/**
 * For a title that the calling screen chooses. It's shown as passed, so the caller has to
 * translate it. The test id can't be changed.
 */
export const TextButton = (props: StyledButtonProps) => <StyledButton {...props} testID="TEXT_BUTTON" />;

// In the browser, `ConfigButton` is invisible. So is `RefreshButton`, since lists have their own refresh button there.
const phoneGlyph = (glyph: string) => (isWeb() ? undefined : glyph);
/**
 * `phoneGlyph` runs once, while the module loads. In the browser it gives undefined, so
 * `GlyphButton` leaves out the glyph but keeps its space.
 */
export const RefreshButton = glyphButton(
  'MaterialCommunityIcon',
  phoneGlyph('refresh'),
  'REFRESH_BUTTON',
  'REFRESH',
);
export const ConfigButton = glyphButton(
  'MaterialCommunityIcon',
  phoneGlyph('cog'),
  'CONFIG_BUTTON',
  'SETTINGS_WORD',
);
export const LeftMenuButton = glyphButton('IonIcon', 'ios-menu', 'LEFT_MENU_BUTTON', 'Menu');
export const ListButton = glyphButton('IonIcon', 'list', 'LIST_BUTTON', 'List');
export const GridButton = glyphButton('IonIcon', 'grid-outline', 'GRID_BUTTON', 'Grid');
/**
 * Shares its test id with `CloseButton` and `XButton`, so a test that looks for CLOSE_BUTTON can't
 * tell the three apart. `ExitButton` has the same label but its own id.
 */
export const CloseChevron = glyphButton('IonIcon', 'chevron-down', 'CLOSE_BUTTON', 'CLOSE');

/**
 * The picture for the platform is chosen once, as the module loads, and not at each render.
 */
export const AddButton = imageButton(
  platformSelect({ mobile: addPicture, web: addPictureWeb }),
  'ADD_BUTTON',
  'ADD',
);
export const ExitButton = imageButton(exitPicture, 'EXIT_BUTTON', 'CLOSE');
export const FloorPlanButton = imageButton(floorPlanPicture, 'FLOOR_PLAN_BUTTON', 'Floor plan');
export const MountingButton = imageButton(
  manualPicture,
  'MOUNTING_BUTTON',
  'ONBOARDING_CONFIRMATION.MOUNTING_MANUAL',
);

export const TopologyButton = iconButton('server-network', 'TOPOLOGY_BUTTON', 'TOPOLOGY.TITLE');
export const ExportButton = iconButton('export', 'EXPORT_BUTTON', 'IMPORT_EXPORT_NETWORKS.EXPORT.BUTTON');
export const XButton = iconButton('close', 'CLOSE_BUTTON', 'CLOSE');

/** Several buttons in one slot of a header. */
export const HeaderButtonGroup = ({ children }: { children?: ReactNode }) => (
  <View style={styles.group}>
    {Children.map(children, (child) => (
      <View style={styles.grouped}>{child}</View>
    ))}
  </View>
);

/**
 * `spaced` is empty on phones and gives side margins only in the browser. `grouped` puts its 20
 * before every button of a group, the first one included.
 */
const styles = StyleSheet.create({
  title: { fontSize: 18 },
  picture: { width: SPACING.large, height: SPACING.large, alignItems: 'center', justifyContent: 'center' },
  spaced: platformSelect({ web: { marginHorizontal: SPACING.default }, mobile: {} }),
  group: { flexDirection: 'row', alignItems: 'center' },
  grouped: { marginStart: 20 },
});
