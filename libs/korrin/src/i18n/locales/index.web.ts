import type { LoadTable } from '../lookup';

// English is part of the first script. Any other language is a separate file, which is fetched when a user needs it.
export const localeTables = {
  de: () => import('./de'),
  es: () => import('./es'),
  fr: () => import('./fr'),
  frca: () => import('./frca'),
  it: () => import('./it'),
  ja: () => import('./ja'),
  ko: () => import('./ko'),
  nl: () => import('./nl'),
  pl: () => import('./pl'),
  pt: () => import('./pt'),
  ru: () => import('./ru'),
  zh: () => import('./zh'),
  hu: () => import('./hu'),
  cs: () => import('./cs'),
  sk: () => import('./sk'),
} satisfies Record<string, LoadTable>;
