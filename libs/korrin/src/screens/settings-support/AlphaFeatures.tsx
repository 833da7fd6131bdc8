/*
 * Lists switches for unreleased features, a button that sends a test report and a line with the
 * current A/B value. The outer component checks the organization's features and renders nothing
 * without the alpha one; the inner component then reads the store and draws the rows. Two rows
 * have a condition of their own: thumbnail scrubbing needs a second feature, and the Quellon theme
 * depends on the build flag. The three feature switches write to the store, while the debugging
 * switch goes through its context.
 */
import { useDebuggingTools } from '@korrin/components/debugging/context';
import { ListRow } from '@korrin/components/ListRow';
import SectionHeader from '@korrin/components/SectionHeader';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import SwitchRow from '@korrin/components/switchRows';
import { SPACING } from '@korrin/domain/constants';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { notify } from '@korrin/platform/crashReports';
import { ActionTypes } from '@korrin/store/actionTypes';
import { useStringFlag } from '@korrin/store/featureFlagHooks';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { NfoFeatureKeys } from '@korrin/store/selectors/features';
import {
  getAlphaQuellonThemeFeature,
  getAlphaTappableChartsFeature,
  getThumbnailScrubbingFeature,
} from '@korrin/store/selectors/root';
import useNFOs from '@korrin/store/useNFOs';
import { StyleSheet, View } from 'react-native';

/**
 * Kept apart from the exported component so that these hooks run only if the alpha check has
 * passed. Hooks may not follow an early return in the same component.
 */
const Rows = ({ canScrub }: { canScrub: boolean }) => {
  const dispatch = useAppDispatch();
  const tappableCharts = useAppSelector(getAlphaTappableChartsFeature);
  const thumbnailScrubbing = useAppSelector(getThumbnailScrubbingFeature);
  const quellonTheme = useAppSelector(getAlphaQuellonThemeFeature);
  // Shown as text; nothing in these rows changes it.
  const { value: abTesting } = useStringFlag('ld', 'ab-testing');
  const tools = useDebuggingTools();
  // Payload keys have to match the names in the stored `alphaFeatures`, such as `tappableCharts`,
  // because the action type alone does not carry the new value.
  const send = (type: string, payload: object) => dispatch({ type, payload });
  return (
    <View testID="alpha-features">
      <SectionHeader>Internal Alpha Features</SectionHeader>
      <SimpleDisclosureRow subtitle="sends test alert to sentry" onPress={() => notify('Test message 😀')}>
        Send Sentry Test
      </SimpleDisclosureRow>
      <SwitchRow
        value={tappableCharts}
        onValueChange={(value) =>
          send(ActionTypes.USER_TOGGLED_TAPPABLE_CHARTS_ALPHA_FEATURE, { tappableCharts: value })
        }
      >
        YN Tappable Charts
      </SwitchRow>
      <ListRow rowStyles={styles.row} subtitle1={`The A/B testing value is ${abTesting}`}>
        A/B Testing
      </ListRow>
      {canScrub && (
        <SwitchRow
          value={thumbnailScrubbing}
          onValueChange={(value) =>
            send(ActionTypes.USER_TOGGLED_THUMBNAIL_SCRUBBING_FEATURE, { thumbnailScrubbing: value })
          }
        >
          Thumbnail Scrubbing
        </SwitchRow>
      )}
      {__TAVRIN_LUMO__ && (
        <SwitchRow
          value={quellonTheme}
          onValueChange={(value) =>
            send(ActionTypes.USER_TOGGLED_QUELLON_ALPHA_FEATURE, { quellonTheme: value })
          }
        >
          Quellon Theme
        </SwitchRow>
      )}
      <SwitchRow value={tools.enabled} onValueChange={tools.toggle}>
        Debugging Tools
      </SwitchRow>
    </View>
  );
};

/** Features to try before they are released, for the organisations that have them. */
export default function AlphaFeatures() {
  const nfos = useNFOs();
  // Comes before the scrubbing check, so an organization with `hasCameraScrub` but no alpha
  // feature sees no rows at all.
  if (!nfos.has(NfoFeatureKeys.hasMobileAlphaFeatures)) return null;
  return <Rows canScrub={nfos.has(NfoFeatureKeys.hasCameraScrub)} />;
}

const styles = StyleSheet.create({
  row: { paddingVertical: SPACING.default, marginHorizontal: SPACING.default },
});
