import { OUTDOOR_APS } from '@korrin/domain/modelLists';

export const PRODUCT_SIZE = { small: 'small', medium: 'medium', large: 'large' } as const;
export type ProductSize = keyof typeof PRODUCT_SIZE;

const BOXES = {
  small: { horizontal: [46, 46], vertical: [46, 46] },
  medium: { horizontal: [68, 68], vertical: [68, 68] },
  large: { horizontal: [120, 80], vertical: [120, 120] },
} as const;

/** Width and height of a device's picture. Models for outdoors are drawn upright. */
export const pictureSize = (model: string, size: ProductSize) =>
  BOXES[size][OUTDOOR_APS.includes(model) ? 'vertical' : 'horizontal'];
