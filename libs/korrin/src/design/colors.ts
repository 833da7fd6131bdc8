/** The colour at another opacity, as #RRGGBBAA. Colours of a theme are written with or without their alpha. */
export const withAlpha = (color: string, alpha: number): string => {
  const [, short] = /^#([\da-f]{3})$/i.exec(color) ?? [];
  const digits = short ? short.replaceAll(/./g, '$&$&') : color.slice(1, 7);
  const opacity = Math.round(Math.min(1, Math.max(0, alpha)) * 255);
  return `#${digits}${opacity.toString(16).padStart(2, '0')}`;
};
