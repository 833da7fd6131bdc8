import type { publishedFonts } from './publishedFonts';

/** A phone has the published icon fonts as a whole. */
export const iconsInUse: Partial<typeof publishedFonts> = {};
