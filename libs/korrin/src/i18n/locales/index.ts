import type { TextTable } from '../lookup';

type Load = () => Promise<{ default: TextTable }>;

// English is in the first bundle; every other language comes when somebody reads it.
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
} satisfies Record<string, Load>;
