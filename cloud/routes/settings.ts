import type { ZodType } from 'zod';
import type { Call, Routes } from '../router';

interface Setting<T extends object> {
  path: string;
  /** The resource's content before the first change. Throws if the site or device in the path doesn't exist. */
  initial: (call: Call) => T;
  /** What a change may contain. Absent if the resource can't be changed, or has a change handler of its own. */
  change?: ZodType<Partial<T>>;
  method?: 'PUT' | 'POST';
}

const keyOf = (path: string, params: Record<string, string>) =>
  path.replace(/\{(\w+)\}/g, (_, name: string) => params[name]);

/** Settings that are read whole and changed field by field. */
export const setting = <T extends object>({ path, initial, change, method = 'PUT' }: Setting<T>) => {
  const read = (call: Call): T => {
    const fresh = initial(call);
    const held = call.world.settings.get(keyOf(path, call.params));
    return held && typeof held === 'object' ? { ...fresh, ...held } : fresh;
  };
  const write = (call: Call, fields: Partial<T>): T => {
    const next = { ...read(call), ...fields };
    call.world.settings.set(keyOf(path, call.params), next);
    return next;
  };
  const routes: Routes = { [`GET ${path}`]: read };
  if (change) routes[`${method} ${path}`] = (call: Call) => write(call, call.body(change));
  return { read, write, routes };
};
