/*
 * Draws a scrolling page from `PlainPage`, a row that leads to the `BlockContent` screen and
 * `AlphaFeatures`, in that order; `flexGrow` makes the content at least as tall as the scroll
 * view, so that its children have the full height to share.
 */
import { useScreenNavigation } from '@korrin/components/navigation';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { makeTranslator } from '@korrin/i18n/scoped';
import { ScrollView } from 'react-native';
import PlainPage from '../PlainPage';
import AlphaFeatures from './AlphaFeatures';

const t = makeTranslator({ scope: 'SETTINGS.USAGE.BLOCKING' });

/** Stands for the settings hub, with those parts of it that are there. */
export default function PlainSettings() {
  const { navigate } = useScreenNavigation();
  return (
    <ScrollView contentContainerStyle={{ flexGrow: 1 }}>
      <PlainPage />
      <SimpleDisclosureRow subtitle={t('SUBTITLE')} onPress={() => navigate('BlockContent')}>
        {t('TITLE')}
      </SimpleDisclosureRow>
      <AlphaFeatures />
    </ScrollView>
  );
}
