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

/** Fetches a screen that will be needed soon, so that it opens without a wait. */
export const fetchAhead = async <Props extends object>(load: Load<Props>): Promise<void> => {
  try {
    fetched.set(load, (await load()).default);
  } catch {
    // Ignore the error: the screen is fetched again when the user opens it, and shows an error if that fails, too.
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
        // After a new release, an older page asks for screens that the server no longer has. Reloading the page helps.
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
  // Retry every few seconds: a browser may not notice the end of an outage that was behind the site's own router.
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
 * Makes a component for a screen that the first page doesn't need. The browser fetches the screen when it's opened, so that the
 * app starts quickly however many screens it has. On phones, the screen is part of the bundle.
 */
export const onDemand =
  <Props extends object>(load: Load<Props>) =>
  (props: Props) => <ScreenOnDemand load={load} screenProps={props} />;

const styles = StyleSheet.create({
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
