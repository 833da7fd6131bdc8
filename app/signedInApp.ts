import { fetchAhead, onDemand } from '@korrin/screens/onDemand';
import type { SignedInProps } from './SignedIn';

const load = () => import('./SignedIn');

/** A browser fetches these screens separately, because the first page doesn't need them. */
export const SignedInApp = onDemand<SignedInProps>(load);

export const fetchSignedInApp = () => fetchAhead(load);
