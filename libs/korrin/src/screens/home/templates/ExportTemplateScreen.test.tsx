// @vitest-environment jsdom

import { CAFE } from '@cloud/world/business';
import { queryClient } from '@korrin/api/queries';
import { useNetwork } from '@korrin/api/resources/organizations';
import { notifyManager } from '@tanstack/react-query';
import { openScreen } from '@test/openScreen';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './ExportTemplateScreen';

/**
 * Kept outside the test so that the app is closed even if an expectation fails.
 */
let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

it('keeps a file name that was typed before the name of the network came', async () => {
  const path = `/api/v1/networks/${CAFE}`;
  app = await openScreen('ExportTemplate', undefined, {
    // Holds back the answer with the site's name, which leaves time to type first.
    prepare: ({ faults }) => void faults.add({ kind: 'slow', path, delay: 1500 }),
  });
  const field = await screen.findByTestId<HTMLInputElement>('EXPORT_FILENAME');
  expect(field.value).toBe('');
  fireEvent.change(field, { target: { value: 'cafe' } });
  const named = () =>
    queryClient.getQueriesData({ queryKey: useNetwork.queryKeyRoot }).some(([, data]) => data);
  // Makes sure that the typing really came first. Otherwise the test could pass without meeting
  // the case it is about.
  expect(named()).toBe(false);
  await waitFor(() => expect(named()).toBe(true), { timeout: 20_000 });
  // The query cache notifies its listeners in order, so the screen knows the name when this callback runs.
  await act(() => new Promise<void>((done) => notifyManager.schedule(done)));
  // The name has arrived by now, and the proposal made from it must not replace the typed text.
  expect(field.value).toBe('cafe');
});
