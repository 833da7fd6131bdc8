/*
 * Provides a container that shows or hides its children, and a ready-made version with a heading
 * row. `ExpandableContainer` owns the expanded state and the toggle, while a subclass draws the
 * header in `renderMain` and must connect `onHeaderPress` to it. `DropDownRow` does so through
 * `HeadingRow`: a press changes the state, and the new render flips the arrow and adds or removes
 * the children.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { Component, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { KvoText } from './KvoText';
import { ListRow } from './ListRow';
import { TavrinIcon } from './TavrinIcon';

export interface ExpandableContainerProps {
  /** Shown while expanded. */
  children?: ReactNode;
  /** Starts expanded and stays so. */
  alwaysExpanded?: boolean;
  /** Called after each toggle with the state before it. */
  onChange?: (wasExpanded: boolean) => void;
  /**
   * Drops the large space below the container.
   */
  noMargin?: boolean;
  testID?: string;
}

interface ExpandableContainerState {
  isExpanded: boolean;
}

/** Shows or hides its children below a header, which the subclasses draw. */
export abstract class ExpandableContainer<
  Props extends ExpandableContainerProps = ExpandableContainerProps,
> extends Component<Props, ExpandableContainerState> {
  /**
   * The prop is read only once, when the component is created; later changes don't touch the
   * state.
   */
  state: ExpandableContainerState = { isExpanded: Boolean(this.props.alwaysExpanded) };

  /**
   * An arrow function, so it keeps its `this` when a subclass passes it on as a handler.
   */
  onHeaderPress = (): void => {
    if (this.props.alwaysExpanded) return;
    const { isExpanded } = this.state;
    // The callback runs once the new state is applied, but reports the value captured before it.
    // Opening a closed container sets the state to true and calls `onChange(false)`.
    this.setState({ isExpanded: !isExpanded }, () => this.props.onChange?.(isExpanded));
  };

  abstract renderMain(): ReactNode;

  /**
   * Collapsed children are unmounted, not just hidden, so they lose their own state and mount
   * afresh at the next opening.
   */
  renderChildren(): ReactNode {
    return this.state.isExpanded ? this.props.children : null;
  }

  render(): ReactNode {
    const { noMargin, testID } = this.props;
    return (
      <View testID={testID} style={!noMargin && styles.container}>
        {this.renderMain()}
        {this.renderChildren()}
      </View>
    );
  }
}

export interface DropDownRowProps extends ExpandableContainerProps {
  title?: string;
  subtitle?: string;
  /**
   * Applied last to both the title and the subtitle, so it overrides the styles of either.
   */
  titleTextStyle?: StyleProp<TextStyle>;
  /** Drawn before the title. */
  icon?: ReactNode;
  /**
   * Gives the title the default text style, without the theme's colour and the left margin.
   */
  useDefaultTextStyle?: boolean;
  /**
   * Sets only the first state. Unlike with `alwaysExpanded`, a press can still close the row.
   */
  openInitially?: boolean;
}

interface HeadingRowProps
  extends Pick<DropDownRowProps, 'title' | 'subtitle' | 'titleTextStyle' | 'icon' | 'useDefaultTextStyle'> {
  isExpanded: boolean;
  onPress: () => void;
  testID?: string;
}

/**
 * A function component because it reads the theme with a hook, which the class below can't call.
 */
const HeadingRow = ({
  title,
  subtitle,
  titleTextStyle,
  icon,
  useDefaultTextStyle,
  isExpanded,
  onPress,
  testID,
}: HeadingRowProps) => {
  const { primary } = useThemeColors().navigation;
  return (
    <ListRow
      testID={testID}
      onPress={onPress}
      isExpanded={isExpanded}
      leftStyle={styles.left}
      rightStyle={styles.right}
      accessory={
        <TavrinIcon
          name={isExpanded ? 'expand-less' : 'expand-more'}
          size="s"
          color={primary}
          containerStyle={styles.chevron}
        />
      }
    >
      <View style={styles.label}>
        {icon}
        <KvoText
          textStyle={useDefaultTextStyle ? 'default' : 'subheading'}
          screenStyles={[
            styles.titleText,
            !useDefaultTextStyle && [styles.title, { color: primary }],
            titleTextStyle,
          ]}
        >
          {title}
        </KvoText>
        {subtitle && <KvoText screenStyles={[styles.subtitle, titleTextStyle]}>{subtitle}</KvoText>}
      </View>
    </ListRow>
  );
};

/** A heading row that shows or hides the content below it. */
export class DropDownRow extends ExpandableContainer<DropDownRowProps> {
  /**
   * This initializer runs after the one of the base class and replaces its value, so
   * `alwaysExpanded` has to be checked here again. With only `openInitially`, the row starts open,
   * and the first press closes it and calls `onChange(true)`.
   */
  state: ExpandableContainerState = {
    isExpanded: Boolean(this.props.openInitially || this.props.alwaysExpanded),
  };

  /**
   * The outer view already carries `testID`, so the row gets one derived from it: "menu" gives
   * "menu.LIST_ROW".
   */
  renderMain(): ReactNode {
    const { testID, title, subtitle, titleTextStyle, icon, useDefaultTextStyle } = this.props;
    return (
      <HeadingRow
        {...{ title, subtitle, titleTextStyle, icon, useDefaultTextStyle }}
        testID={testID && `${testID}.LIST_ROW`}
        onPress={this.onHeaderPress}
        isExpanded={this.state.isExpanded}
      />
    );
  }
}

/**
 * `left` and `right` override the column widths of `ListRow`; `label` and `titleText` can shrink,
 * so a long title stays clear of the arrow.
 */
const styles = StyleSheet.create({
  container: { marginBottom: SPACING.extraLarge * 2 },
  // The title gets all the room beside the arrow.
  left: { flex: 1, width: 'auto' },
  right: { flexGrow: 0, width: 'auto' },
  label: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
  titleText: { flexShrink: 1 },
  title: { marginLeft: SPACING.default },
  subtitle: { marginLeft: SPACING.medium, color: LEGACY_COLORS.secondaryButton },
  chevron: { marginRight: SPACING.default + SPACING.tiny },
});

export default DropDownRow;
