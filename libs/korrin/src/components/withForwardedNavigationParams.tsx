import type { ComponentType } from 'react';

interface RouteProps {
  route?: { params?: object };
}

/** Passes a route's params to its screen as props. They aren't copied, so callbacks and objects stay the same. */
export const withForwardedNavigationParams =
  () =>
  <Props extends object>(Screen: ComponentType<Props>): ComponentType<Props & RouteProps> =>
    function ForwardedNavigationParams(props: Props & RouteProps) {
      return <Screen {...props} {...props.route?.params} />;
    };
