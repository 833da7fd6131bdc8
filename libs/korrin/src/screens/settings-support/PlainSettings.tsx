import { ScrollView } from 'react-native';
import PlainPage from '../PlainPage';
import AlphaFeatures from './AlphaFeatures';

/** Stands for the settings hub, with the one section of it that is there. */
export default function PlainSettings() {
  return (
    <ScrollView contentContainerStyle={{ flexGrow: 1 }}>
      <PlainPage />
      <AlphaFeatures />
    </ScrollView>
  );
}
