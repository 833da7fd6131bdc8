// @vitest-environment jsdom
import { rootReducer } from '@korrin/store/rootReducer';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { liveCloud } from '@test/liveClients';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { applyMiddleware, legacy_createStore } from 'redux';
import { withExtraArgument } from 'redux-thunk';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { DeviceListRowComponent } from './DeviceListRow';
import { HardwareRow } from './HardwareRow';
import { determineHardwareDetails, determineHardwareDetailsByStatus } from './hardwareDetails';
import { ProductIcon } from './ProductIcon';

afterEach(() => {
  cleanup();
  // Restoring the clock here and not in the test itself covers the case in which that test fails
  // halfway.
  vi.useRealTimers();
});

/**
 * The client that the thunks get is also the one behind `say`, so a test can play the server to
 * the element it has drawn. `act` lets React finish its updates before the test looks again.
 */
const draw = (element: ReactNode) => {
  const client = liveCloud.createCometClient();
  const store = legacy_createStore(rootReducer, applyMiddleware(withExtraArgument(client)));
  // Both steps come before the render, so the element mounts with the connection already reported
  // to the store.
  client.handshake();
  store.dispatch({ type: 'LB_CONNECTED' });
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  return { ...render(element, { wrapper }), say: (data: object) => act(() => client.say(data)) };
};

describe('the picture of a device', () => {
  // J6 is drawn as QZ25 and QH115-24P as QH115-24, so the id holds the translated model and not
  // the given one.
  it.each([
    ['QH115-24P', 'online', 'QH115-24Online_ICON'],
    ['J6', 'alerting', 'QZ25Online_ICON'],
    ['QW15', 'offline', 'QW15Online_ICON'],
    ['QW15', 'dormant', 'QW15Offline_ICON'],
    ['QW65', undefined, 'QW65Offline_ICON'],
  ])('of a %s that is %s is %s', (model, status, id) => {
    draw(<ProductIcon model={model} status={status} />);
    expect(screen.getByTestId(id)).toBeTruthy();
  });
});

// The last column is the description by `determineHardwareDetailsByStatus`, called without a
// fallback. It differs only for the dormant device, which keeps its status but is described as
// offline.
it.each([
  [undefined, 'offline', 'Offline', 'Offline'],
  [{ status: 'dormant' }, 'dormant', '', 'Offline'],
  [{ status: 'online', model: 'QW15', is_gateway: false }, 'online', 'Meshed repeater', 'Meshed repeater'],
  [{ status: 'online', model: 'QW15', is_gateway: true }, 'online', 'Online', 'Online'],
])('tells the state of %j as %s', (device, deviceStatus, description, byStatus) => {
  expect(determineHardwareDetails(device)).toEqual({ deviceStatus, description });
  expect(determineHardwareDetailsByStatus(undefined, device)).toEqual({
    deviceStatus,
    description: byStatus,
  });
});

describe('a hardware row', () => {
  it('says that it updates for a moment after each time, which a second one does not lengthen', () => {
    // The fake clock has to be there before the row mounts, because the row starts its first timer
    // then.
    vi.useFakeTimers();
    const row = (timestamp: number) => <HardwareRow name="Hall" description="Online" timestamp={timestamp} />;
    const { rerender } = draw(row(1));
    expect(screen.queryByText('Updating...')).toBeTruthy();
    act(() => vi.advanceTimersByTime(1000));
    rerender(row(2));
    // 1000 + 400 just reaches the end of the first timer at 1400. The timer of the second
    // timestamp would end at 2400, but the text has already changed back.
    act(() => vi.advanceTimersByTime(400));
    expect(screen.queryByText('Online')).toBeTruthy();
  });

  it('names an offline device in red, and can be pressed only with a handler', () => {
    const press = vi.fn();
    const { rerender } = draw(<HardwareRow name="Hall" status="offline" description="Gone" testID="ROW" />);
    // A browser may rewrite a colour, for example from hex to rgb. The probe goes through the same
    // rewriting, so the two can be compared.
    const probe = document.createElement('i');
    probe.style.color = LEGACY_COLORS.errorTextColor;
    expect(getComputedStyle(screen.getByText('Gone')).color).toBe(getComputedStyle(probe).color);
    // Without `onPress` there is no Touchable around the row, and so nothing that carries the test
    // id.
    expect(screen.queryByTestId('ROW')).toBeNull();
    rerender(<HardwareRow name="Hall" status="offline" description="Gone" testID="ROW" onPress={press} />);
    fireEvent.click(screen.getByTestId('ROW'));
    expect(press).toHaveBeenCalledOnce();
  });
});

it('follows whether a listed device is there, and hands that on when pressed', () => {
  const press = vi.fn();
  const { say } = draw(
    <DeviceListRowComponent
      device={{ status: 'online' }}
      deviceId="7"
      status="online"
      model="QW15"
      onPress={press}
    >
      Hall
    </DeviceListRowComponent>,
  );
  expect(screen.getByTestId('QW15Online_ICON')).toBeTruthy();
  say({ live: false });
  expect(screen.getByTestId('QW15Offline_ICON')).toBeTruthy();
  // The text shows the stored status, not the live one.
  expect(screen.getByText('Online')).toBeTruthy();
  fireEvent.click(screen.getByText('Hall'));
  // The handler gets the live state at the time of the press, although the `status` of the row is
  // still online.
  expect(press).toHaveBeenCalledWith({ isLive: false });
});
