import type { ComponentType } from 'react';

interface RouteProps {
  route?: { params?: object };
}

/** Hands a route's params to its screen as props, by reference: callbacks and records stay the caller's own. */
export const withForwardedNavigationParams =
  () =>
  <Props extends object>(Screen: ComponentType<Props>): ComponentType<Props & RouteProps> =>
    function ForwardedNavigationParams(props: Props & RouteProps) {
      return <Screen {...props} {...props.route?.params} />;
    };
