import NoData from '@korrin/components/placeholders';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { MS_IN_A_MIN } from '@korrin/domain/constants';
import { notify } from '@korrin/platform/crashReports';
import { isPageServed, reloadPage } from '@korrin/platform/page';
import { withTimeLimit } from '@korrin/platform/timeLimit';
import { flushStore } from '@korrin/store/persistence';
import { type ComponentType, useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

type Load<Props> = () => Promise<{ default: ComponentType<Props> }>;

const RETRY_AFTER_MS = 4000;

interface ScreenOnDemandProps<Props> {
  load: Load<Props>;
  screenProps: Props;
}

/** Screens that were fetched before, so that they show at once when they open again. */
const fetched = new WeakMap<object, unknown>();

/** Fetches a screen that will be wanted soon, so that it opens without a wait. It is fetched again where that fails. */
export const fetchAhead = async <Props extends object>(load: Load<Props>): Promise<void> => {
  try {
    fetched.set(load, (await load()).default);
  } catch {
    // It is fetched again when somebody opens the screen, who is told if that fails, too.
  }
};

const ScreenOnDemand = <Props extends object>({ load, screenProps }: ScreenOnDemandProps<Props>) => {
  const [Screen, setScreen] = useState(() => fetched.get(load) as ComponentType<Props> | undefined);
  const [isMissing, setIsMissing] = useState(false);

  const show = useCallback(async () => {
    const screen = await load();
    fetched.set(load, screen.default);
    setScreen(() => screen.default);
  }, [load]);
  const open = useCallback(
    async (isSecondTry: boolean) => {
      setIsMissing(false);
      try {
        // A screen that arrives after the time limit is still shown.
        await withTimeLimit(show(), MS_IN_A_MIN, () => {
          throw new Error('A screen could not be fetched in time');
        });
      } catch (error) {
        notify(error);
        // A page that is older than the last release asks for screens that are no longer served.
        if (isSecondTry && (await isPageServed())) await flushStore().finally(reloadPage);
        else setIsMissing(true);
      }
    },
    [show],
  );
  const isFetched = Screen !== undefined;
  useEffect(() => {
    if (!isFetched) void open(false);
  }, [open, isFetched]);
  // The connection can come back without a sign: what was lost may lie behind the site's own router.
  useEffect(() => {
    if (!isMissing || isFetched) return undefined;
    let isOver = false;
    const tryAgain = async () => {
      for (;;) {
        await new Promise((resolve) => setTimeout(resolve, RETRY_AFTER_MS));
        if (isOver) return;
        await show().catch(() => undefined);
      }
    };
    void tryAgain();
    return () => {
      isOver = true;
    };
  }, [show, isMissing, isFetched]);

  if (Screen) return <Screen {...screenProps} />;
  if (isMissing) return <NoData onPress={() => void open(true)} />;
  return (
    <View style={styles.loading}>
      <KvoSpinner />
    </View>
  );
};

/**
 * A screen that the first page doesn't need. The browser fetches it when it opens, so that the app starts quickly however
 * many screens it has; on phones it is part of the bundle.
 */
export const onDemand =
  <Props extends object>(load: Load<Props>) =>
  (props: Props) => <ScreenOnDemand load={load} screenProps={props} />;

const styles = StyleSheet.create({
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
