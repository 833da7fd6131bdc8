import { withForwardedNavigationParams } from '@korrin/components/withForwardedNavigationParams';
import { I18n, type TranslationKey } from '@korrin/i18n/translator';
import type {
  createNativeStackNavigator,
  NativeStackNavigationOptions,
} from '@react-navigation/native-stack';
import { type ComponentType, Fragment, type JSXElementConstructor, type ReactElement } from 'react';
import PlainPage from './PlainPage';

export type StackNavigator = Pick<ReturnType<typeof createNativeStackNavigator>, 'Screen'>;

type Params = Readonly<Record<string, unknown>> | undefined;

export interface RouteEntry {
  name: string;
  /** Absent while the screen is still to come: a plain page names the route until then. */
  screen?: JSXElementConstructor<never>;
  /** Covers the whole screen and is dismissed as a modal. */
  modal?: true | ((params: Params) => boolean);
  title?: TranslationKey | ((params: Params) => TranslationKey | undefined);
  /** A title that is the same in every language. */
  fixedTitle?: string;
  headerHidden?: true;
  /** The header has no line below it. */
  headerFlat?: true;
  /** A navigator of its own reads its params itself. */
  isNavigator?: true;
  /** Slides in from below, as a sheet of its own. */
  fromBelow?: true;
}

/** A group of routes that a stack places among its own. */
export type Registry = (Stack: StackNavigator) => ReactElement;

export type RouteTable = readonly (RouteEntry | Registry)[];

const titleOf = ({ title, fixedTitle }: RouteEntry, params: Params): string | undefined => {
  if (fixedTitle !== undefined) return fixedTitle;
  const key = typeof title === 'function' ? title(params) : title;
  return key === undefined ? undefined : I18n.t(key);
};

const optionsOf = (entry: RouteEntry, params: Params): NativeStackNavigationOptions => {
  // A plain page has no button that closes it, and an iPhone no other way out of a modal.
  const isModal = entry.screen && (typeof entry.modal === 'function' ? entry.modal(params) : entry.modal);
  const title = titleOf(entry, params);
  return {
    ...(isModal ? { presentation: 'fullScreenModal' } : {}),
    ...(entry.fromBelow ? { presentation: 'modal', animation: 'slide_from_bottom' } : {}),
    ...(title === undefined ? {} : { title }),
    ...(entry.headerHidden ? { headerShown: false } : {}),
    ...(entry.headerFlat ? { headerShadowVisible: false } : {}),
  };
};

/**
 * Makes a registry of a route table. Screens are wrapped here, once: a navigator that saw another component at the next
 * render would throw the screen away. Titles are translated at each render. Screens of the newer layout read their
 * params from the route, so nothing is forwarded to them.
 */
export const makeRegistry = (table: RouteTable, { forwardParams = true } = {}): Registry => {
  const wrap = withForwardedNavigationParams();
  const forward = (screen: ComponentType<object>) => (forwardParams ? wrap(screen) : screen);
  const routes = table.map((entry) => {
    if (typeof entry === 'function') return entry;
    const screen = (entry.screen ?? PlainPage) as ComponentType<object>;
    return { entry, component: entry.isNavigator ? screen : forward(screen) };
  });
  return (Stack) => (
    <Fragment>
      {routes.map((route, index) =>
        typeof route === 'function' ? (
          <Fragment key={`group ${index}`}>{route(Stack)}</Fragment>
        ) : (
          <Stack.Screen
            key={route.entry.name}
            name={route.entry.name}
            component={route.component}
            options={({ route: { params } }: { route: { params?: object } }) =>
              optionsOf(route.entry, params as Params)
            }
          />
        ),
      )}
    </Fragment>
  );
};
