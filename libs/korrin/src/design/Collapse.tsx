/*
 * Renders sections that fold open and shut, alone or in groups. A section holds no state: it shows
 * its content when open is true and calls onToggle on a press. The groups hold the open state by
 * position, and InternalGroup passes it to the sections by cloning them, together with the shared
 * look and the first and last flags that shape the borders.
 */
import type { ColorTokenName } from '@korrin/tokens/semanticColors';
import type { QuellonTheme } from '@korrin/tokens/themes';
import { Children, cloneElement, isValidElement, type ReactNode, useState } from 'react';
import { type Role, View, type ViewStyle } from 'react-native';
import { Box } from './Box';
import { Icon } from './Icon';
import { PressArea } from './PressArea';
import { Text } from './Text';
import { getColorFromTokenName, useTheme } from './theme';

type CollapseType = 'stacked' | 'contained' | 'borderless';
/**
 * Either a token that is looked up in the theme or a literal hex colour.
 */
type Fill = ColorTokenName | `#${string}`;

export interface CollapseProps {
  title?: string;
  date?: string;
  open?: boolean;
  onToggle?: () => void;
  type?: CollapseType;
  leftAccessory?: ReactNode;
  rightAccessory?: ReactNode;
  backgroundColor?: Fill;
  /** Whether the section is the first or the last of its group. The group sets both. */
  first?: boolean;
  last?: boolean;
  accessibilityHint?: string;
  role?: Role;
  children?: ReactNode;
}

/**
 * Both flags are undefined for a section outside a group, which differs from false inside one.
 */
type Place = Pick<CollapseProps, 'first' | 'last'>;

const frames: Record<CollapseType, (theme: QuellonTheme, place: Place) => ViewStyle> = {
  stacked: ({ SizeContainBorderStroke, SizeContainBorderRadius }) => ({
    borderWidth: SizeContainBorderStroke,
    borderRadius: SizeContainBorderRadius,
  }),
  // Neighbours share one line: a section after the first has no top border and relies on the
  // bottom border of the one above. Three sections thus show four horizontal lines, with rounded
  // corners at the two ends of the group.
  contained: ({ SizeContainBorderStroke, SizeContainBorderRadius }, { first, last }) => ({
    borderWidth: SizeContainBorderStroke,
    borderTopWidth: first ? SizeContainBorderStroke : 0,
    borderTopLeftRadius: first ? SizeContainBorderRadius : 0,
    borderTopRightRadius: first ? SizeContainBorderRadius : 0,
    borderBottomLeftRadius: last ? SizeContainBorderRadius : 0,
    borderBottomRightRadius: last ? SizeContainBorderRadius : 0,
  }),
  // An undefined last means that the section stands alone, so it gets a line above as well as
  // below. In a group, last is true or false, and the top line is left to the first section.
  borderless: ({ SizeContainBorderStroke }, { first, last }) => ({
    borderBottomWidth: SizeContainBorderStroke,
    borderTopWidth: first || last === undefined ? SizeContainBorderStroke : 0,
  }),
};

const Section = ({
  title,
  date,
  open = false,
  onToggle,
  type = 'stacked',
  leftAccessory,
  rightAccessory,
  backgroundColor = 'default.bg.weak.base',
  first,
  last,
  accessibilityHint,
  role,
  children,
}: CollapseProps) => {
  const theme = useTheme();
  // The colour lookup falls back to the given value, which lets a hex colour through. Content is
  // mounted while the section is open, so closing it discards any state inside.
  return (
    <View
      accessibilityHint={accessibilityHint}
      role={role}
      aria-expanded={open}
      style={{
        ...frames[type](theme, { first, last }),
        borderColor: theme.color.control.border.base,
        backgroundColor: getColorFromTokenName(backgroundColor, theme) ?? backgroundColor,
      }}
    >
      <PressArea onPress={() => onToggle?.()} aria-expanded={open}>
        <Box
          flexDirection="row"
          alignItems="center"
          padding="sm"
          gap="2xs"
          bottomDividerBorder={open && type === 'stacked'}
        >
          {leftAccessory ? <Box alignSelf="flex-start">{leftAccessory}</Box> : null}
          <Box flex={1}>
            {date ? (
              <Text size="p3" color="light">
                {date}
              </Text>
            ) : null}
            <Text size="p2" weight="semiBold">
              {title}
            </Text>
          </Box>
          {rightAccessory}
          <Icon name={open ? 'CaretUp' : 'CaretDown'} />
        </Box>
      </PressArea>
      {open && (
        <Box padding="sm" paddingTop={type === 'stacked' ? undefined : 'none'}>
          {children}
        </Box>
      )}
    </View>
  );
};

interface GroupLook {
  type?: CollapseType;
  backgroundColor?: Fill;
  children?: ReactNode;
}

interface InternalGroupProps extends GroupLook {
  /**
   * Receives the position among the children that remain after empty ones are removed.
   */
  calculateChildProps: (position: number) => Pick<CollapseProps, 'open' | 'onToggle'>;
}

/**
 * The cloned props replace the section's own open, onToggle, type and backgroundColor. If the
 * group has no backgroundColor, the undefined value makes the section use its default.
 */
export const InternalGroup = ({
  type = 'stacked',
  backgroundColor,
  children,
  calculateChildProps,
}: InternalGroupProps) => {
  // toArray already drops null and booleans. The filter also removes 0 and empty strings, such as
  // the 0 left by a count used as a condition, which would otherwise take up a position and upset
  // first and last.
  const sections = Children.toArray(children).filter(Boolean);
  return (
    <Box gap={type === 'stacked' ? 'sm' : 'none'}>
      {sections.map((section, position) =>
        isValidElement<CollapseProps>(section)
          ? cloneElement(section, {
              ...calculateChildProps(position),
              type,
              backgroundColor,
              first: position === 0,
              last: position === sections.length - 1,
            })
          : section,
      )}
    </Box>
  );
};

/** A group in which any number of sections can be open. */
export const Group = ({
  initialOpenIndexes = [],
  ...others
}: GroupLook & { initialOpenIndexes?: readonly number[] }) => {
  // The initial indexes are read on the first render, and later changes to them have no effect.
  // For example, [0, 2] becomes a record with true at 0 and 2.
  const [openSections, setOpenSections] = useState<Readonly<Record<number, boolean>>>(() =>
    Object.fromEntries(initialOpenIndexes.map((position) => [position, true])),
  );
  return (
    <InternalGroup
      {...others}
      calculateChildProps={(position) => ({
        open: Boolean(openSections[position]),
        // A position missing from the record counts as closed, so its first toggle gives true. The
        // updater form works on the latest state, so toggles made in quick succession add up.
        onToggle: () => setOpenSections((sections) => ({ ...sections, [position]: !sections[position] })),
      })}
    />
  );
};

/** A group in which at most one section is open. */
export const AccordionGroup = ({
  initialOpenIndex = -1,
  ...others
}: GroupLook & { initialOpenIndex?: number }) => {
  // The value -1 matches no position, so all sections start closed by default.
  const [openPosition, setOpenPosition] = useState(initialOpenIndex);
  return (
    <InternalGroup
      {...others}
      calculateChildProps={(position) => ({
        open: position === openPosition,
        // With section 1 open, pressing it gives -1 and closes it, while pressing section 2 stores
        // 2, which closes 1 in the same update.
        onToggle: () => setOpenPosition(position === openPosition ? -1 : position),
      })}
    />
  );
};

export const Collapse = Object.assign(Section, { Group, AccordionGroup });
