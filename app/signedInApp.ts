import { fetchAhead, onDemand } from '@korrin/screens/onDemand';
import type { SignedInProps } from './SignedIn';

const load = () => import('./SignedIn');

/** A browser fetches it apart from the first page, which doesn't need it. */
export const SignedInApp = onDemand<SignedInProps>(load);

export const fetchSignedInApp = () => fetchAhead(load);
