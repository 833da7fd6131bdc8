/** These are the colours of the real devices, so they are the same in every theme. */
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

/** In light themes, devices are almost as white as the page, so they need a soft edge to be seen. */
export const softEdge = { filter: 'drop-shadow(0 0 1px #213A4459)' } as const;

export const svgLayoutStyle = { flex: 1 } as const;
