export { default as BASE_PALETTE } from './legacy/basePalette';
export { default as ENTERPRISE_PALETTE } from './legacy/enterprisePalette';
export { default as LEGACY_COLORS } from './legacy/legacyColors';
export { default as LUMO_PALETTE } from './legacy/lumoPalette';
export * from './legacy/namedColors';
export { default as SCALE_PALETTE } from './legacy/scalePalette';
