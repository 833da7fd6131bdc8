import type { rootReducer } from './rootReducer';

/** The whole state tree. */
export type RootState = ReturnType<typeof rootReducer>;
