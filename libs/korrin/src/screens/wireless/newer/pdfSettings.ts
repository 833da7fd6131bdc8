import { asyncStorageAdapter } from '@korrin/platform/storage';
import { create } from 'zustand';
import { createJSONStorage, persist } from 'zustand/middleware';
import type { FontWeight } from '../wifiSheet';

export interface PDFOptions {
  message: string;
  fontWeight: FontWeight;
  image?: {
    extension: string;
    /** The picture as a data URL. */
    uri: string;
    /** The file's bytes as base64 text. */
    content: string;
  };
}

interface PDFSettings {
  /** By the user's email address, the site's id and the SSID's number. */
  pdfOptions: Record<string, Record<string, Record<number, PDFOptions>>>;
  setPDFOptions: (email: string, networkId: string, ssidNumber: number, options: PDFOptions) => Promise<void>;
}

/** How each user's printed pages look, saved on the phone or in the browser. */
export const usePDFSettingsStore = create<PDFSettings>()(
  persist(
    (set) => ({
      pdfOptions: {},
      setPDFOptions: async (email, networkId, ssidNumber, options) => {
        // Another tab of the browser may have saved settings meanwhile, which would be overwritten.
        await usePDFSettingsStore.persist.rehydrate();
        set(({ pdfOptions }) => {
          const networks = pdfOptions[email] ?? {};
          const ssids = { ...networks[networkId], [ssidNumber]: options };
          return { pdfOptions: { ...pdfOptions, [email]: { ...networks, [networkId]: ssids } } };
        });
      },
    }),
    {
      name: 'pdfSettingsStorage',
      storage: createJSONStorage(() => asyncStorageAdapter),
      partialize: ({ pdfOptions }) => ({ pdfOptions }),
    },
  ),
);
