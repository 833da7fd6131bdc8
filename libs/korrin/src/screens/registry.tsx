import { withForwardedNavigationParams } from '@korrin/components/withForwardedNavigationParams';
import { Button } from '@korrin/design/Button';
import type { TranslationKey } from '@korrin/i18n/keys';
import { I18n } from '@korrin/i18n/translator';
import type {
  createNativeStackNavigator,
  NativeStackNavigationOptions,
} from '@react-navigation/native-stack';
import { type ComponentType, Fragment, type JSXElementConstructor, type ReactElement } from 'react';
import { type NewerRoutes, newerScreens } from './newerScreens';
import { type OlderRoutes, olderScreens } from './olderScreens';
import { ScreenBoundary } from './ScreenBoundary';

export type StackNavigator = Pick<ReturnType<typeof createNativeStackNavigator>, 'Screen'>;

type Params = Readonly<Record<string, unknown>> | undefined;

/** How a stack shows a route. The screen itself is in the table of its folder (`routes.ts`). */
interface Place {
  /** Covers the whole screen and is dismissed as a modal. */
  modal?: true | ((params: Params) => boolean);
  title?: TranslationKey | ((params: Params) => TranslationKey | undefined);
  /** A title that is the same in every language. */
  fixedTitle?: string;
  headerHidden?: true;
  /** The header has no line below it. */
  headerFlat?: true;
  /** The screen is a navigator, which reads its params itself. Its own screens handle a change of company or site. */
  isNavigator?: true;
  /** The screen leads to another company or site, and still has something to do or to show after that. */
  staysOnMove?: true;
  /** Slides in from below as a modal. */
  fromBelow?: true;
  /** The text of the button that leaves the screen, if the stack's back arrow isn't enough. */
  leave?: 'CANCEL' | 'CLOSE' | 'ROOT_TITLES.SETTINGS';
}

/** A route that only its own stack opens may have its screen here instead of in a table. */
export type RouteEntry<Routes = OlderRoutes> = Place &
  (
    | { name: keyof Routes & string; screen?: undefined }
    | { name: string; screen: JSXElementConstructor<never> }
  );

interface ScreenHandle {
  route: { params?: object };
  navigation: { goBack: () => void };
}

/** Renders a group of routes among those of a stack. `names` contains the names of all routes in the group. */
export interface Registry {
  /** `initialParams` are the params of a stack's first screen, by route name, since no other screen passes any to it. */
  (Stack: StackNavigator, initialParams?: Readonly<Record<string, object>>): ReactElement;
  names: readonly string[];
}

export type RouteTable<Routes = OlderRoutes> = readonly (RouteEntry<Routes> | Registry)[];

const titleOf = ({ title, fixedTitle }: Place, params: Params): string | undefined => {
  if (fixedTitle !== undefined) return fixedTitle;
  const key = typeof title === 'function' ? title(params) : title;
  return key === undefined ? undefined : I18n.t(key);
};

const leaveButton = (leave: NonNullable<Place['leave']>, goBack: () => void) => () => (
  <Button.Nav
    text={I18n.t(leave)}
    leadingIcon={leave === 'ROOT_TITLES.SETTINGS' ? 'CaretLeft' : undefined}
    onPress={goBack}
  />
);

const optionsOf = (entry: Place, params: Params, goBack: () => void): NativeStackNavigationOptions => {
  const isModal = typeof entry.modal === 'function' ? entry.modal(params) : entry.modal;
  const title = titleOf(entry, params);
  return {
    ...(isModal ? { presentation: 'fullScreenModal' } : {}),
    ...(entry.fromBelow ? { presentation: 'modal', animation: 'slide_from_bottom' } : {}),
    ...(title === undefined ? {} : { title }),
    ...(entry.headerHidden ? { headerShown: false } : {}),
    ...(entry.headerFlat ? { headerShadowVisible: false } : {}),
    ...(entry.leave ? { headerLeft: leaveButton(entry.leave, goBack) } : {}),
  };
};

const bounded = (Screen: ComponentType<object>, { isNavigator, staysOnMove }: Place): ComponentType<object> =>
  function BoundedScreen(props: object) {
    return (
      <ScreenBoundary staysOnMove={isNavigator || staysOnMove}>
        <Screen {...props} />
      </ScreenBoundary>
    );
  };

/**
 * Makes a registry from a table of routes. Screens are wrapped here, only once, because a navigator would unmount a screen whose
 * component changes between two renders. Titles are translated at each render.
 */
const makeRegistryOf = <Routes,>(
  table: RouteTable<Routes>,
  screens: object,
  wrap: (screen: ComponentType<object>) => ComponentType<object>,
): Registry => {
  const routes = table.map((entry) => {
    if (typeof entry === 'function') return entry;
    const screen = (entry.screen ?? Reflect.get(screens, entry.name)) as ComponentType<object>;
    return { entry, component: bounded(entry.isNavigator ? screen : wrap(screen), entry) };
  });
  const place = (Stack: StackNavigator, initialParams?: Readonly<Record<string, object>>) => (
    <Fragment>
      {routes.map((route, index) =>
        typeof route === 'function' ? (
          <Fragment key={`group ${index}`}>{route(Stack)}</Fragment>
        ) : (
          <Stack.Screen
            key={route.entry.name}
            name={route.entry.name}
            component={route.component}
            initialParams={initialParams?.[route.entry.name]}
            options={({ route: { params }, navigation }: ScreenHandle) =>
              optionsOf(route.entry, params as Params, () => navigation.goBack())
            }
          />
        ),
      )}
    </Fragment>
  );
  const names = table.flatMap((entry) => (typeof entry === 'function' ? entry.names : entry.name));
  return Object.assign(place, { names });
};

/** Routes of the older layout. Their screens get the route's params as props. */
export const makeRegistry = (table: RouteTable): Registry =>
  makeRegistryOf(table, olderScreens, withForwardedNavigationParams());

/** Routes of the newer layout, whose screens read their params from the route. */
export const makeNewerRegistry = (table: RouteTable<NewerRoutes>): Registry =>
  makeRegistryOf(table, newerScreens, (screen) => screen);
