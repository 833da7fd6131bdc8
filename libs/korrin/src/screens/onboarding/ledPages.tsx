/*
 * Builds the constant pages that explain a device's lights, one for each of three product types. A
 * light's key ties everything together: `pageOf` uses it to find both the glyph and the translated
 * texts. The texts are looked up once, when the module loads.
 */
import { ProductType } from '@korrin/domain/networks';
import { I18n } from '@korrin/i18n/translator';
import { Defs, LinearGradient, Stop } from 'react-native-svg';

/** A light as the icon component draws it. */
export interface LEDGlyph {
  name: 'solidLED' | 'blinkingLED';
  color?: string;
  hasGradient?: boolean;
  /**
   * Receives the id under which the gradient must be defined, so that the icon can refer to it.
   */
  renderGradient?: (gradient: { id: string }) => React.ReactElement;
}

const RAINBOW = [
  ['0%', '#FF7171'],
  ['33.6714764%', '#FFDA71'],
  ['50.5082111%', '#71FFCB'],
  ['63.2633131%', '#16E4D8'],
  ['100%', '#6665F6'],
] as const;

/**
 * `satisfies` checks each glyph but keeps the exact keys, so `pageOf` accepts only lights that are
 * listed here.
 */
const glyphs = {
  ORANGE: { name: 'solidLED', color: '#FFAA7D' },
  BLINKING_ORANGE: { name: 'blinkingLED', color: '#FFAA7D' },
  WHITE: { name: 'solidLED', color: '#E2EDFF' },
  BLINKING_WHITE: { name: 'blinkingLED', color: '#E2EDFF' },
  GREEN: { name: 'solidLED', color: '#50E3C2' },
  BLINKING_BLUE: { name: 'blinkingLED', color: '#6A5EFF' },
  MULTI_COLOR: {
    name: 'solidLED',
    hasGradient: true,
    // The gradient runs from the bottom right corner to the top left, so the stop at 0% is at the
    // bottom right.
    renderGradient: ({ id }) => (
      <Defs>
        <LinearGradient id={id} x1="100%" y1="100%" x2="0%" y2="0%">
          {RAINBOW.map(([offset, color]) => (
            <Stop key={offset} offset={offset} stopColor={color} stopOpacity="1" />
          ))}
        </LinearGradient>
      </Defs>
    ),
  },
} satisfies Record<string, LEDGlyph>;

export interface LEDRow {
  status: string;
  icon: LEDGlyph;
  /** The name of the colour. */
  children: string;
  pagerText: string;
}

export interface LEDPage {
  model: ProductType;
  name: string;
  rows: LEDRow[];
}

/**
 * Each light needs STATUS, COLOR and DESCRIPTION texts under its family: 'GREEN' of 'QW' reads
 * `LEDS.QW.GREEN.STATUS`, for instance. The rows keep the order of `lights`.
 */
const pageOf = (model: ProductType, family: string, lights: (keyof typeof glyphs)[]): LEDPage => ({
  model,
  name: I18n.t(`LEDS.${family}.NAME`),
  rows: lights.map((light) => ({
    status: I18n.t(`LEDS.${family}.${light}.STATUS`),
    icon: glyphs[light],
    children: I18n.t(`LEDS.${family}.${light}.COLOR`),
    pagerText: I18n.t(`LEDS.${family}.${light}.DESCRIPTION`),
  })),
});

export const WIRELESS_PAGE = pageOf(ProductType.wireless, 'QW', [
  'ORANGE',
  'BLINKING_ORANGE',
  'MULTI_COLOR',
  'BLINKING_BLUE',
  'GREEN',
]);
export const SECURITY_PAGE = pageOf(ProductType.appliance, 'QZ', [
  'ORANGE',
  'MULTI_COLOR',
  'BLINKING_WHITE',
  'WHITE',
]);
export const SWITCH_PAGE = pageOf(ProductType.switch, 'QH', [
  'MULTI_COLOR',
  'BLINKING_WHITE',
  'WHITE',
  'ORANGE',
]);
