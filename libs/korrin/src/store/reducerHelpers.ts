import { isPlainRecord, isSameContent } from '@korrin/domain/sameContent';
/** What the reducers share: how they are written, when a value counts as changed, and how answers are merged. */

export enum RequestStatus {
  neverRun = 'Never Run',
  pending = 'Pending',
  success = 'Success',
  failure = 'Failure',
}

/** Any plain action. Each reducer knows the further fields of the types that it handles. */
export interface StoreAction {
  type: string;
  [field: string]: unknown;
}

/** The action that follows a successful cloud call. */
export interface AnswerAction<Response = unknown, Meta = unknown> {
  type: string;
  response: Response;
  meta: Meta;
  linkHeader?: Record<string, string | undefined>;
}

/** The action that follows a failed cloud call. */
export interface FailureAction<Meta = unknown> {
  type: string;
  error: string;
  meta: Meta;
}

/** An answer normalised by an entity schema. */
export interface Normalized<Entities = Record<string, Record<string, unknown>>> {
  entities: Entities;
  result: unknown;
}

export type Reducer<State> = (state: State | undefined, action: StoreAction) => State;

/** With `never`, each handler can declare the fields of its own action. */
export type Handlers<State> = Record<string, (state: State, action: never) => State>;

/** Adds missing fields to a slice that an older version of the app has stored, so that handlers can rely on all fields. */
const completed = <State>(state: State, initialState: State): State =>
  isPlainRecord(state) &&
  isPlainRecord(initialState) &&
  Object.keys(initialState).some((name) => !(name in state))
    ? { ...initialState, ...state }
    : state;

/**
 * Creates a reducer from a table of handlers by action type. `otherwise` handles the actions that aren't in the table. By
 * default, they change nothing.
 */
export function createReducer<State>(
  initialState: State,
  handlers: Handlers<State>,
  otherwise: Reducer<State> = (state = initialState) => state,
): Reducer<State> {
  const byType = new Map(Object.entries(handlers));
  return (state = initialState, action) => {
    const change = byType.get(action.type);
    return change ? change(completed(state, initialState), action as never) : otherwise(state, action);
  };
}

type PlainMap = Record<string, unknown>;

/** Returns the previous object if the next one has the same content, so that selectors and screens see no change. */
export function resolvedState<State>(next: State, previous: State): State {
  return isSameContent(next, previous) ? previous : next;
}

function mergeValue(target: unknown, source: unknown): unknown {
  if (source === undefined) return target;
  if (isPlainRecord(source)) return isPlainRecord(target) ? mergeMaps(target, source) : source;
  if (Array.isArray(source) && Array.isArray(target)) {
    const merged = source.map((item, i) => mergeValue(target[i], item));
    return merged.every((item, i) => i < target.length && item === target[i])
      ? target
      : [...merged, ...target.slice(source.length)];
  }
  return source;
}

function mergeMaps(target: PlainMap, source: PlainMap): PlainMap {
  const changes = Object.keys(source)
    .map(
      (key) => [key, mergeValue(Object.hasOwn(target, key) ? target[key] : undefined, source[key])] as const,
    )
    .filter(([key, value]) => value !== undefined && !(Object.hasOwn(target, key) && target[key] === value));
  return changes.length === 0 ? target : { ...target, ...Object.fromEntries(changes) };
}

/**
 * Returns `target` with `source` merged in at every depth. Lists are merged by position, and `undefined` changes nothing. Neither
 * argument is modified, and parts that stay equal remain the same objects, unless they contain a date.
 */
export function deepMerge<Target extends object>(target: Target, source: object | undefined): Target {
  return mergeValue(target, source) as Target;
}

/** Returns the map with `value` merged into its entry. If `replace` is true, `value` replaces the entry. */
export function reducerHelper<Entry extends object>(
  state: Record<string, Entry>,
  key: string,
  value: Entry,
  replace = false,
): Record<string, Entry> {
  return { ...state, [key]: replace ? value : { ...state[key], ...value } };
}

/** Returns the map with `value` merged in at a path of keys. A value that isn't a record, or is empty, replaces the old one. */
export function reducerHelper2<State extends object>(
  state: State,
  location: string | readonly string[],
  value: unknown,
): State {
  const path = typeof location === 'string' ? [location] : location;
  return setAt(state as PlainMap, path, value) as State;
}

function setAt(map: PlainMap, path: readonly string[], value: unknown): PlainMap {
  const [key, ...rest] = path;
  if (path.length !== 1 && !key) throw new Error('Location cannot be empty/null/undefined!');
  const held = map[key];
  if (rest.length > 0) return { ...map, [key]: setAt(isPlainRecord(held) ? held : {}, rest, value) };
  const isFilled = isPlainRecord(value) && Object.keys(value).length > 0;
  return { ...map, [key]: isFilled ? mergeValue(isPlainRecord(held) ? held : {}, value) : value };
}

export function isNormalized(value: unknown): value is Normalized {
  return isPlainRecord(value) && isPlainRecord(value.entities) && 'result' in value;
}

export function containsEntity(value: unknown, entityName: unknown): boolean {
  return typeof entityName === 'string' && isNormalized(value) && Object.hasOwn(value.entities, entityName);
}

/** Returns the list in a response. A successful response without a body is read as an empty record, and gives an empty list. */
export function listIn<Item>(response: Item[] | null | undefined): Item[] {
  return Array.isArray(response) ? response : [];
}
