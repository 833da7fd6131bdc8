import { makeTranslator } from '@korrin/i18n/scoped';

interface LinkSpeedText {
  /** The text itself if there is a description, otherwise its translation key. */
  title: string;
  descriptionKey?: 'FULL_DUPLEX' | 'HALF_DUPLEX' | 'AUTO_DUPLEX';
  forced: boolean;
}

/** The keys are the cloud's names for the speeds. */
export const LINK_SPEED_TITLE_DESCRIPTION: Readonly<Record<string, LinkSpeedText | undefined>> = {
  '1 Gigabit full duplex (forced)': { title: '1 Gbps', descriptionKey: 'FULL_DUPLEX', forced: true },
  '100 Megabit (auto)': { title: '100 Mbps', descriptionKey: 'AUTO_DUPLEX', forced: false },
  '100 Megabit half duplex (forced)': { title: '100 Mbps', descriptionKey: 'HALF_DUPLEX', forced: true },
  '100 Megabit full duplex (forced)': { title: '100 Mbps', descriptionKey: 'FULL_DUPLEX', forced: true },
  '10 Megabit (auto)': { title: '10 Mbps', descriptionKey: 'AUTO_DUPLEX', forced: false },
  '10 Megabit half duplex (forced)': { title: '10 Mbps', descriptionKey: 'HALF_DUPLEX', forced: true },
  '10 Megabit full duplex (forced)': { title: '10 Mbps', descriptionKey: 'FULL_DUPLEX', forced: true },
  'Auto negotiate': { title: 'AUTO_NEGOTIATE', forced: false },
};

const t = makeTranslator({ scope: 'LINK_SPEED' });

/** Returns the text for a link speed. For a speed that is new to the app, that is the cloud's own name. */
export const linkSpeedText = (speed: string): { title: string; description?: string } => {
  const text = LINK_SPEED_TITLE_DESCRIPTION[speed];
  if (!text) return { title: speed };
  const { title, descriptionKey, forced } = text;
  if (!descriptionKey) return { title: t(title) };
  return { title, description: forced ? `${t(descriptionKey)} ${t('FORCED')}` : t(descriptionKey) };
};
