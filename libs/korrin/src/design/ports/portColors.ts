/*
 * Holds the colours of a port for each state, once idle and once selected. `colorsOf` in
 * PortGlyph.tsx picks a row by both, and the drawings take the parts they need from it.
 */
import { DesignTokens as T } from '@korrin/tokens/designTokens';

interface PortColors {
  /** The area around the socket. */
  boxBackground: string;
  boxBorder: string;
  /** The socket, and the frame of a selected port. */
  portBackground: string;
  portBorder: string;
  iconBackground: string;
}

/**
 * The arguments are all strings, so the compiler can't notice two in the wrong order. They follow
 * the order of the fields in `PortColors`.
 */
const row = (
  boxBackground: string,
  boxBorder: string,
  portBackground: string,
  portBorder: string,
  iconBackground: string,
): PortColors => ({ boxBackground, boxBorder, portBackground, portBorder, iconBackground });

/**
 * Used for the box border of idle ports, so a border appears there only on selection.
 */
const none = 'transparent';

export const PortColorMap = {
  disabled: {
    idle: row(T.ColorNeutral5, none, T.ColorNeutral6, T.ColorNeutral11, T.ColorNeutral15),
    selected: row(T.ColorNeutral6, T.ColorNeutral11, T.ColorNeutral9, T.ColorNeutral11, T.ColorNeutral15),
  },
  disconnected: {
    idle: row(T.ColorNeutral5, none, T.ColorNeutral15, T.ColorNeutral15, T.ColorNeutral1),
    selected: row(T.ColorNeutral6, T.ColorNeutral11, T.ColorNeutral16, T.ColorNeutral16, T.ColorNeutral1),
  },
  fullSpeed: {
    idle: row(T.ColorGreen4, none, T.ColorGreen9, T.ColorGreen9, T.ColorNeutral1),
    selected: row(T.ColorGreen5, T.ColorGreen10, T.ColorGreen10, T.ColorGreen10, T.ColorNeutral1),
  },
  reducedSpeed: {
    idle: row(T.ColorGreen8, none, T.ColorGreen9, T.ColorNeutral1, T.ColorNeutral1),
    selected: row(T.ColorGreen10, T.ColorGreen10, T.ColorGreen10, T.ColorNeutral1, T.ColorNeutral1),
  },
  warning: {
    idle: row(T.ColorYellow4, none, T.ColorYellow9, T.ColorYellow9, T.ColorNeutral1),
    selected: row(T.ColorYellow5, T.ColorYellow10, T.ColorYellow10, T.ColorYellow10, T.ColorNeutral1),
  },
  critical: {
    idle: row(T.ColorRed4, none, T.ColorRed8, T.ColorRed8, T.ColorNeutral1),
    selected: row(T.ColorRed5, T.ColorRed10, T.ColorRed10, T.ColorRed10, T.ColorNeutral1),
  },
};

/**
 * A new key above becomes a valid state at once. It needs both an `idle` and a `selected` row,
 * because the lookup has no fallback.
 */
export type PortState = keyof typeof PortColorMap;
