/** Returns the colour with another opacity, as #RRGGBBAA. An opacity in `color` itself is ignored. */
export const withAlpha = (color: string, alpha: number): string => {
  const [, short] = /^#([\da-f]{3})$/i.exec(color) ?? [];
  const digits = short ? short.replaceAll(/./g, '$&$&') : color.slice(1, 7);
  const opacity = Math.round(Math.min(1, Math.max(0, alpha)) * 255);
  return `#${digits}${opacity.toString(16).padStart(2, '0')}`;
};

const channelsOf = (color: string) =>
  withAlpha(color, 1)
    .slice(1, 7)
    .match(/../g)
    ?.map((digits) => Number.parseInt(digits, 16)) ?? [];

/** Returns the visible colour on a background, as #RRGGBB. Many colours of the dark themes are partly transparent. */
export const onGround = (color: string, ground: string): string => {
  const alpha = color.length === 9 ? Number.parseInt(color.slice(7), 16) / 255 : 1;
  const below = channelsOf(ground);
  const seen = channelsOf(color).map((channel, index) => channel * alpha + (below[index] ?? 0) * (1 - alpha));
  return `#${seen.map((channel) => Math.round(channel).toString(16).padStart(2, '0')).join('')}`;
};
