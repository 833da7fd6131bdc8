import { secureStore } from '@korrin/platform/secureStore';
import { create } from 'zustand';
import { createJSONStorage, persist, type StateStorage } from 'zustand/middleware';
import { onSessionEnd } from './sessionEnd';

interface SkeldraAuthToken {
  /** Empty until the cloud has given one. */
  accessToken: string;
  setAccessToken: (accessToken: string) => void;
}

/** The phone's secure store. Browsers have none, and a locked phone refuses: then the token isn't kept. */
const securely: StateStorage<Promise<void>> = {
  getItem: secureStore.read,
  setItem: (name, value) => secureStore.write(name, value).catch(() => {}),
  removeItem: secureStore.remove,
};

/** What opens the reports about blocked requests of the current organisation. */
export const useSkeldraAuthTokenStore = create<SkeldraAuthToken>()(
  persist((set) => ({ accessToken: '', setAccessToken: (accessToken) => set({ accessToken }) }), {
    name: 'skeldraAuthTokenStore',
    storage: createJSONStorage(() => securely),
    partialize: ({ accessToken }) => ({ accessToken }),
  }),
);

export const forgetSkeldraAuthToken = (): void => useSkeldraAuthTokenStore.getState().setAccessToken('');

onSessionEnd(forgetSkeldraAuthToken);
