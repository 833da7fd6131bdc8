/*
 * Lets the user choose the category of applications for a new limit, then opens
 * `LimitApplicationUsage` for it. `onTitle` and `ssidNumber` are passed through unchanged, and no
 * `editLimit` is given, which is how the editor knows that the limit is new.
 */
import { DisclosureRow } from '@korrin/components/DisclosureRow';
import { CancelButton } from '@korrin/components/headerButtons';
import { KvoTable } from '@korrin/components/KvoTable';
import { useScreenNavigation } from '@korrin/components/navigation';
import { centredContent } from '@korrin/design/centred';
import { LAYER_7_GROUPS } from '@korrin/domain/shaping';
import { useLayoutEffect } from 'react';
import { categoryLabel } from './limitSteps';

export interface LimitApplicationUsageListParams {
  ssidNumber?: number;
  onTitle: string;
}

/**
 * Built once, when the module loads. The key of each entry is kept as `id`, because the editor
 * looks the category up by it.
 */
const categories = Object.entries(LAYER_7_GROUPS).map(([id, category]) => ({ id, category }));

/** Asks which applications a new limit is for. */
export const LimitApplicationUsageListScreen = (params: LimitApplicationUsageListParams) => {
  const navigation = useScreenNavigation();
  // Replaces the left header button before the first paint, so that the default one doesn't flash
  // up.
  useLayoutEffect(() => {
    navigation.setOptions({ headerLeft: () => <CancelButton onPress={() => navigation.goBack()} /> });
  }, [navigation]);
  const { onTitle, ssidNumber } = params;
  return (
    <KvoTable
      contentContainerStyle={centredContent}
      data={categories}
      renderRow={({ category, onPress }) => (
        <DisclosureRow onPress={onPress}>{categoryLabel(category)}</DisclosureRow>
      )}
      onPress={({ id }) => navigation.navigate('LimitApplicationUsage', { onTitle, group: id, ssidNumber })}
    />
  );
};

export default LimitApplicationUsageListScreen;
