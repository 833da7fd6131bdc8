import { createNavigationContainerRef } from '@react-navigation/core';

export type AnyRoutes = Record<string, object | undefined>;

/** Moves the app to a route from outside of any screen. Usable as soon as the navigation container is ready. */
export const navRef = createNavigationContainerRef<AnyRoutes>();
