/** Sizes that screens ask for by name, in points. */
export const DEFAULT_ICON_SIZES = { xxs: 16, xs: 20, s: 24, sm: 28, m: 30, l: 40, xl: 80 } as const;

export type IconSizeName = keyof typeof DEFAULT_ICON_SIZES;

export const DEFAULT_ICON_SIZES_KEYS: IconSizeName[] = ['xxs', 'xs', 's', 'sm', 'm', 'l', 'xl'];
