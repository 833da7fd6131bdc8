export * from './components';
export * from './glyphs';
export * from './layout';
