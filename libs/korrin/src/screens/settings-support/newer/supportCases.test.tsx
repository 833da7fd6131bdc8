// @vitest-environment jsdom
import { setCurrentNetwork } from '@korrin/store/actions/localState';
import { store } from '@korrin/store/store';
import { openNewerScreen } from '@test/openScreen';
import { press } from '@test/press';
import { afterEach, expect, it } from 'vitest';
import './SupportCasesListScreen';

let app: Awaited<ReturnType<typeof openNewerScreen>>;
afterEach(() => app.close());

it('asks which site a new case is about where all sites are on show: its form lists the hardware of one', async () => {
  app = await openNewerScreen('SupportCasesList', undefined, {
    prepare: () => void store.dispatch(setCurrentNetwork(null)),
  });
  await press('New');
  expect(app.opened.at(-1)).toMatchObject({
    name: 'NetworkSelection',
    params: { opens: 'OlderScreens', params: { screen: 'SearchSubject' } },
  });
});
