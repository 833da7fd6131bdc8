/** The same in every theme: a device looks as it does on the shelf. */
export const deviceIllustrationColors = {
  topFillColor: '#EEEFF0',
  outlineFillColor: '#FFFFFF',
  sideFillColor: '#D3D6D8',
  otherSideFillColor: '#E4E7E8',
  logoFillColor: '#8f9ca1',
  activePortFillColor: '#8f9ca1',
  inactivePortFillColor: '#D3D6D8',
};

export type DeviceColors = Record<keyof typeof deviceIllustrationColors, string>;

export const svgLayoutStyle = { flex: 1 } as const;
