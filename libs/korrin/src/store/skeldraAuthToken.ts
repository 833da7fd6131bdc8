import { secureStore } from '@korrin/platform/secureStore';
import { create } from 'zustand';
import { createJSONStorage, persist, type StateStorage } from 'zustand/middleware';
import { onSessionEnd } from './sessionEnd';

interface SkeldraAuthToken {
  /** Empty until the cloud has sent a token. */
  accessToken: string;
  setAccessToken: (accessToken: string) => void;
}

/** The phone's secure storage. In a browser, or while the phone is locked, the token isn't stored. */
const securely: StateStorage<Promise<void>> = {
  getItem: secureStore.read,
  setItem: (name, value) => secureStore.write(name, value).catch(() => {}),
  removeItem: secureStore.remove,
};

/** The token for the reports about blocked requests in the current organisation. */
export const useSkeldraAuthTokenStore = create<SkeldraAuthToken>()(
  persist((set) => ({ accessToken: '', setAccessToken: (accessToken) => set({ accessToken }) }), {
    name: 'skeldraAuthTokenStore',
    storage: createJSONStorage(() => securely),
    partialize: ({ accessToken }) => ({ accessToken }),
  }),
);

export const forgetSkeldraAuthToken = (): void => useSkeldraAuthTokenStore.getState().setAccessToken('');

onSessionEnd(forgetSkeldraAuthToken);
