import { rootReducer } from '@korrin/store/rootReducer';
import type { RootState } from '@korrin/store/state';

const fresh = rootReducer(undefined, { type: '' });

/** The state of a fresh store with some slices filled. */
export const stateWith = (slices: Partial<RootState> = {}): RootState => ({ ...fresh, ...slices });
