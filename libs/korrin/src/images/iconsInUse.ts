import type { publishedFonts } from './publishedFonts';

/** Empty, because phones have the complete icon fonts. */
export const iconsInUse: Partial<typeof publishedFonts> = {};
