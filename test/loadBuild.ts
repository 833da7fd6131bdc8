import type { Channel, Flavour, OperatingSystem } from '@korrin/platform/build';
import { vi } from 'vitest';

export interface Build {
  flavour?: Flavour;
  channel?: Channel;
  os?: OperatingSystem;
}

/**
 * Loads modules afresh as another build would:
 * `const { MAX_SSIDS } = await loadBuild({ flavour: 'enterprise' }, () => import('@korrin/domain/constants'));`
 */
export const loadBuild = async <T>(build: Build, load: () => Promise<T>): Promise<T> => {
  vi.resetModules();
  vi.stubEnv('EXPO_PUBLIC_FLAVOUR', build.flavour ?? 'lumo');
  vi.stubEnv('EXPO_PUBLIC_CHANNEL', build.channel ?? 'production');
  vi.stubEnv('EXPO_OS', build.os ?? 'web');
  try {
    return await load();
  } finally {
    vi.unstubAllEnvs();
  }
};
