import type { enTranslations } from './english';
import type { TextOptions } from './lookup';

type English = typeof enTranslations;

/** The paths of all texts in a table; a plural group counts as a text. */
type TextPaths<T> = {
  [K in keyof T & string]: T[K] extends string
    ? K
    : (T[K] extends { other: string } ? K : never) | `${K}.${TextPaths<T[K]>}`;
}[keyof T & string];

type GroupAt<T, Path extends string> = Path extends `${infer Head}.${infer Rest}`
  ? GroupAt<GroupAt<T, Head>, Rest>
  : Path extends keyof T
    ? T[Path]
    : never;

/** The full path of every English text. */
export type TranslationKey = TextPaths<English>;

type Scope = string | null | undefined;

// Tells a literal key from `string`: an empty record fits a record with `string` keys, but not one that requires a literal key.
type IsLiteral<Text extends string> = Record<never, never> extends Record<Text, unknown> ? false : true;

type Known<Key extends string, Keys> = [Key] extends [Keys] ? unknown : never;

type KeysIn<S extends Scope> = S extends '' | null | undefined
  ? TranslationKey
  : S extends string
    ? IsLiteral<S> extends true
      ? TextPaths<GroupAt<English, S>>
      : string
    : never;

type ScopeOf<Options, Default extends Scope> = Options extends { scope: infer S extends Scope } ? S : Default;

/**
 * Translates a key within a scope. A key that is written as a literal must exist in English. A key that is built at runtime may
 * be any text.
 */
export type Translate<Default extends Scope = undefined> = <
  const Key extends string,
  const Options extends TextOptions = Record<never, never>,
>(
  key: Key & (IsLiteral<Key> extends true ? Known<Key, KeysIn<ScopeOf<Options, Default>>> : unknown),
  options?: Options,
) => string;
