import type { ReactNode } from 'react';

/** The screen accepts any params. */
export type AnyParams = object | undefined;

type Screen<Props> = (props: Props) => ReactNode;

/** A screen gets its route's params as props. Newer screens read them from the route and take none. */
type ScreenOf<Params> = AnyParams extends Params
  ? Screen<never>
  : Screen<undefined extends Params ? Partial<NonNullable<Params>> : Params>;

export type ScreenTable<Routes> = { readonly [Name in keyof Routes]-?: ScreenOf<Routes[Name]> };

/**
 * The screens of a folder by route name. TypeScript reports a wrong name, a route without a screen, and a screen that needs
 * params which its route doesn't have.
 */
export const screenTable =
  <Routes>() =>
  (table: ScreenTable<Routes>): ScreenTable<Routes> =>
    table;
