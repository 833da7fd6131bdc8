/*
 * Wraps components so that they receive live data from the cloud as props, along with what the
 * store knows about clients and switch ports. The wrappers for devices, node groups and clients
 * share one hook, which subscribes, repeats the subscription after further handshakes and clears
 * the data when the feed ends. Commands work differently: the wrapped component starts and stops
 * them through a tool, and their messages are handed on in turn. The wrapper for connected clients
 * combines up to three group feeds with the filtered clients of the store and derives from them
 * who is connected.
 */
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { isRecord } from '@korrin/domain/guards';
import { NetworkUtils } from '@korrin/domain/networks';
import { isSameContent } from '@korrin/domain/sameContent';
import type { CometCallback, CometHandle, CometMessage } from '@korrin/platform/cometd';
import { notifyNonOptional } from '@korrin/platform/crashReports';
import {
  clientSubscribe,
  cometConnected,
  commandSubscribe,
  type LiveCommand,
  nodeGroupSubscribe,
  nodeSubscribe,
  registerHandshakeListener,
  removeHandshakeListener,
  resubscribe,
  unsubscribe,
} from '@korrin/store/actions/liveUpdates';
import { type AppThunk, useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { useInTurn } from '@korrin/store/liveTools/useInTurn';
import {
  isClientConnectedWithConnections,
  isClientOnline,
  type MergedClient,
} from '@korrin/store/selectors/clientDescriptors';
import { clientsByMac, customFilteredSearchedClients } from '@korrin/store/selectors/clients';
import { devicesByMacSelector } from '@korrin/store/selectors/devices';
import { type NetworkTypes, networkTypesSelector } from '@korrin/store/selectors/organizations';
import { switchPortClientsSelector } from '@korrin/store/selectors/portList';
import { type ComponentType, useEffect, useLayoutEffect, useRef, useState } from 'react';

/**
 * The feeds test an id for truthiness, so 0 and an empty string mean that there is nothing to
 * subscribe to, just like null.
 */
type Id = string | number | null | undefined;

/** Returns null until the app's live connection to the cloud is up. */
type Subscribe = AppThunk<CometHandle | null>;

const named = <Props extends object>(
  wrapper: ComponentType<Props>,
  name: string,
  { displayName, name: ownName }: { displayName?: string; name?: string },
): ComponentType<Props> =>
  Object.assign(wrapper, { displayName: `${name}(${displayName || ownName || 'Component'})` });

/** Returns a ref to the value of the latest render, for callbacks that are used longer than one render. */
const useLatest = <Value,>(value: Value) => {
  const latest = useRef(value);
  // Without a dependency list, this runs after every commit. Layout effects run before ordinary
  // ones, so an effect that subscribes in the same commit already finds the new value.
  useLayoutEffect(() => {
    latest.current = value;
  });
  return latest;
};

/** Marks the live connection as up in the store, if it isn't yet. Nothing can subscribe before that. */
const markConnected = (): AppThunk => (dispatch, getState) => {
  if (!getState().liveBroker.connected) dispatch(cometConnected());
};

interface StoreFeed<Live> {
  /** Returns `undefined` while it isn't known what to subscribe to. */
  open: (onMessage: CometCallback) => Subscribe | undefined;
  /**
   * Turns a message into props. Its result replaces the earlier data as a whole, so keys that it
   * leaves out disappear.
   */
  read: (message: CometMessage) => Live;
  /** The feed runs while this is truthy, and starts again when the value changes. */
  wanted?: unknown;
}

/** Returns the latest data of a live feed. The feeds of this hook share the store's connection. */
const useStoreFeed = <Live extends object>(feed: StoreFeed<Live>): Partial<Live> => {
  const dispatch = useAppDispatch();
  // Callers pass new functions at each render. Reading them through the ref lets a message see
  // current props without restarting the feed.
  const latest = useLatest(feed);
  const [live, setLive] = useState<Partial<Live>>({});
  // The default also applies to an explicit undefined, which is why callers turn that into false
  // before they pass it.
  const { wanted = true } = feed;
  useEffect(() => {
    if (!wanted) return undefined;
    // Belongs to this run of the effect, so a cleanup can end only the subscription that its own
    // run has opened.
    let held: CometHandle | null = null;
    const subscribe = () => {
      const request = latest.current.open((message) => {
        const next = latest.current.read(message);
        // Most messages contain nothing new. Don't render for them, since a list can have thousands of rows.
        setLive((current) => (isSameContent(current, next) ? current : next));
      });
      // Stays null in two cases: nothing to subscribe to yet, or no connection yet. Either way,
      // the next successful handshake tries again.
      held = request ? dispatch(request) : null;
    };
    const listener = dispatch(
      registerHandshakeListener(({ successful }) => {
        if (!successful) return;
        // Has to come before subscribing, which returns null as long as the store doesn't say that
        // the connection is up.
        dispatch(markConnected());
        // A held feed is renewed and not opened a second time. With nothing held, this is the
        // first real chance to subscribe.
        if (held) dispatch(resubscribe(held));
        else subscribe();
      }),
    );
    // Covers a component that appears when the connection is already up, since no handshake may
    // follow for a long time.
    subscribe();
    // Removes the listener first, so that no handshake can renew a subscription that is being
    // ended. Clearing the data keeps values of the old feed from showing under a new one.
    return () => {
      dispatch(removeHandshakeListener(listener));
      if (held) dispatch(unsubscribe(held));
      setLive({});
    };
  }, [dispatch, latest, wanted]);
  return live;
};

interface NodeFeed<Given, Live> {
  type?: string;
  /** Used instead of `type`. If it returns nothing, no feed is started. */
  typeWithProps?: (props: Given) => string | null | undefined;
  handler: (message: CometMessage, props: Given) => Live;
  deviceId: (props: Given) => Id;
}

/** Adds live data of one device to the props. Here and below, a prop from the parent overrides live data of the same name. */
export const withNodeSubscription =
  <Given extends object, Live extends object>({
    type,
    typeWithProps,
    handler,
    deviceId,
  }: NodeFeed<Given, Live>) =>
  <Props extends Given>(Component: ComponentType<Props & Partial<Live>>): ComponentType<Props> => {
    const WithNodeSubscription = (props: Props) => {
      const live = useStoreFeed<Live>({
        open: (onMessage) => {
          // A given function decides alone: if it returns nothing, the fixed type isn't used in
          // its place.
          const liveType = typeWithProps ? typeWithProps(props) : type;
          const id = deviceId(props);
          return liveType && id ? nodeSubscribe(liveType, onMessage, id) : undefined;
        },
        read: (message) => handler(message, props),
      });
      return <Component {...live} {...props} />;
    };
    return named(WithNodeSubscription, 'WithNodeSubscription', Component);
  };

interface NodeGroupFeed<Given, Live> {
  type: string;
  handler: (message: CometMessage, props: Given) => Live;
  nodeGroupId: (props: Given) => Id;
  /** The feed runs while this returns something truthy. Without this function, it always runs. */
  shouldSubscribe?: (props: Given) => unknown;
}

/**
 * A hook of its own, so that one component can run several group feeds. If shouldSubscribe returns
 * undefined, it is turned into false, because undefined would count as wanted. A truthy result is
 * passed on as it is, so a change from group 5 to group 6 restarts the feed if the function
 * returns the group.
 */
const useNodeGroupFeed = <Given extends object, Live extends object>(
  { type, handler, nodeGroupId, shouldSubscribe }: NodeGroupFeed<Given, Live>,
  props: Given,
): Partial<Live> =>
  useStoreFeed<Live>({
    open: (onMessage) => {
      const id = nodeGroupId(props);
      return id ? nodeGroupSubscribe(type, onMessage, id) : undefined;
    },
    read: (message) => handler(message, props),
    wanted: shouldSubscribe ? (shouldSubscribe(props) ?? false) : true,
  });

/** Adds live data of one node group, which is a site's hardware of one kind. */
export const withNodeGroupSubscription =
  <Given extends object, Live extends object>(feed: NodeGroupFeed<Given, Live>) =>
  <Props extends Given>(Component: ComponentType<Props & Partial<Live>>): ComponentType<Props> => {
    const WithNodeGroupSubscription = (props: Props) => (
      <Component {...useNodeGroupFeed<Given, Live>(feed, props)} {...props} />
    );
    return named(WithNodeGroupSubscription, 'WithNodeGroupSubscription', Component);
  };

interface ClientFeed<Given, Live> extends NodeGroupFeed<Given, Live> {
  /**
   * Needed along with the node group: if either is missing, no feed is opened.
   */
  mac: (props: Given) => string | null | undefined;
}

/** Adds live data of one client. */
export const withClientSubscription =
  <Given extends object, Live extends object>({
    type,
    handler,
    nodeGroupId,
    mac,
    shouldSubscribe,
  }: ClientFeed<Given, Live>) =>
  <Props extends Given>(Component: ComponentType<Props & Partial<Live>>): ComponentType<Props> => {
    const WithClientSubscription = (props: Props) => {
      const live = useStoreFeed<Live>({
        open: (onMessage) => {
          const id = nodeGroupId(props);
          const client = mac(props);
          return id && client ? clientSubscribe(type, onMessage, id, client) : undefined;
        },
        read: (message) => handler(message, props),
        wanted: shouldSubscribe ? (shouldSubscribe(props) ?? false) : true,
      });
      return <Component {...live} {...props} />;
    };
    return named(WithClientSubscription, 'WithClientSubscription', Component);
  };

/** Starts and ends a command on a device. */
export interface CommandTool {
  commandSubscribe: () => void;
  commandUnsubscribe: () => void;
}

interface CommandFeed<Given, Live> {
  getArgs: (props: Given) => LiveCommand;
  /**
   * The message also carries the id of the running command's handle. The tool is passed in as
   * well, so a handler can end the command when it has seen enough.
   */
  handler: (message: CometMessage & { id?: number }, props: Given, tool: CommandTool) => Live;
  deviceId: (props: Given) => Id;
}

/** Adds the output of a command on a device. The component starts and ends the command itself, with `tool`. */
export const withCommandSubscription =
  <Given extends object, Live extends object>({ getArgs, handler, deviceId }: CommandFeed<Given, Live>) =>
  (Component: ComponentType<Given & Partial<Live> & { tool: CommandTool }>): ComponentType<Given> => {
    const WithCommandSubscription = (props: Given) => {
      const dispatch = useAppDispatch();
      const latest = useLatest(props);
      // A ref and not state, because the tool has to see a change at once: two starts in a row
      // must not run two commands.
      const held = useRef<CometHandle | null>(null);
      // Hands on the messages one after another, so the component sees each of them even if
      // several arrive together.
      const [live, setLive] = useInTurn<Live>();
      // Created once and kept, so the component can list the tool in the dependencies of an
      // effect. Its methods read the props through the ref and therefore never work with old ones.
      const [tool] = useState<CommandTool>(() => {
        const own: CommandTool = {
          commandSubscribe: () => {
            const id = deviceId(latest.current);
            // Ignores a start while a command is held, or without a device.
            if (held.current || !id) return;
            const receive = (message: CometMessage) =>
              setLive(handler({ ...message, id: held.current?.id }, latest.current, own));
            // Arguments are read at the start, and later changes don't reach a running command.
            // Without a connection this stays null, so the component may simply start again later.
            held.current = dispatch(commandSubscribe(getArgs(latest.current), receive, id));
          },
          commandUnsubscribe: () => {
            // Safe to call with nothing running, as the cleanup below does when the component
            // never started a command.
            if (held.current) dispatch(unsubscribe(held.current));
            held.current = null;
            setLive();
          },
        };
        return own;
      });
      useEffect(() => {
        const listener = dispatch(
          registerHandshakeListener(({ successful }) => {
            // Repeats a command that is held, but never starts one: unlike the feeds above, a
            // command waits for the component to ask.
            if (successful && held.current) dispatch(resubscribe(held.current));
          }),
        );
        return () => {
          dispatch(removeHandshakeListener(listener));
          tool.commandUnsubscribe();
        };
      }, [dispatch, tool]);
      return <Component tool={tool} {...live} {...props} />;
    };
    return named(WithCommandSubscription, 'WithCommandSubscription', Component);
  };

// Connected clients

type Connections = Readonly<Record<string, boolean>>;
/**
 * These names are also the names of the props in which the maps arrive.
 */
type ConnectionMap = 'wirelessConnections' | 'switchConnections' | 'wiredConnections';
type ConnectionMaps = Partial<Record<ConnectionMap, Connections>>;
type ClientFilter = (clients: MergedClient[]) => MergedClient[];

export interface ConnectedClientsGiven {
  /**
   * Used only together with ignoreFilter. Otherwise the clients from the store take their place.
   */
  clients?: MergedClient[];
  /** Uses `clients` as they are, instead of the filtered clients from the store. */
  ignoreFilter?: boolean;
  filter?: ClientFilter;
  customFilter?: ClientFilter;
}

export interface ConnectedClientsProps extends ConnectionMaps {
  clients: MergedClient[];
  networkTypes: NetworkTypes;
  isClientConnected: (client: MergedClient) => boolean;
}

interface PartProps {
  clients: MergedClient[];
  networkTypes: NetworkTypes;
}

const partFeed = <Map extends ConnectionMap>(
  flag: keyof NetworkTypes,
  map: Map,
): NodeGroupFeed<PartProps, ConnectionMaps> => ({
  type: 'DBClients',
  // The value serves as switch and as address: a network without this kind of hardware has no
  // feed, and a different value restarts it.
  shouldSubscribe: ({ networkTypes }) => networkTypes[flag],
  nodeGroupId: ({ networkTypes }) => NetworkUtils.parseId(networkTypes[flag] ?? '').id,
  handler: ({ data }, { clients }) => {
    // A message of another shape counts as an empty list, which marks all clients as not connected
    // by this feed.
    const connected = isRecord(data) && isRecord(data.clients) ? data.clients : {};
    // With clients a and b and a message that lists only a, the map becomes a: true, b: false.
    // Checking own keys keeps inherited names such as constructor from counting as connected.
    return { [map]: Object.fromEntries(clients.map(({ id }) => [id, Object.hasOwn(connected, id)])) };
  },
});

const wirelessFeed = partFeed('hasWireless', 'wirelessConnections');
const switchFeed = partFeed('hasSwitch', 'switchConnections');
const wiredFeed = partFeed('hasWired', 'wiredConnections');

/** Adds `isClientConnected`, which checks the client's own record and the live feeds. */
export const connectedClientsComponent =
  <Props extends ConnectionMaps>(
    Component: ComponentType<Props & Pick<ConnectedClientsProps, 'isClientConnected'>>,
  ): ComponentType<Props> =>
  (props: Props) => {
    // A feed that isn't running or has no message yet leaves its map out, so an empty one takes
    // its place.
    const { wirelessConnections = {}, switchConnections = {}, wiredConnections = {} } = props;
    const isClientConnected = (client: MergedClient) =>
      isClientOnline(client) ||
      isClientConnectedWithConnections(client, [wirelessConnections, switchConnections, wiredConnections]);
    return <Component {...props} isClientConnected={isClientConnected} />;
  };

export const withConnectedClients = <Props extends object>(
  Component: ComponentType<Props & ConnectedClientsProps>,
): ComponentType<Props & ConnectedClientsGiven> => {
  // Created once for each wrapped component. Inside the render function it would be a new type
  // every time, and React would remount the whole subtree.
  const Connected = connectedClientsComponent<Props & Omit<ConnectedClientsProps, 'isClientConnected'>>(
    Component,
  );
  const WithConnectedClients = (props: Props & ConnectedClientsGiven) => {
    // The order of preference is filter, then customFilter, then the default.
    const { ignoreFilter, filter, customFilter = CUSTOM_FILTERS.DEFAULT } = props;
    // Runs even if ignoreFilter makes its result unnecessary, because hooks must be called at
    // every render.
    const found = useAppSelector((state) =>
      customFilteredSearchedClients(state, { customFilter: filter ?? customFilter }),
    );
    const clients = ignoreFilter ? (props.clients ?? []) : found;
    const networkTypes = notifyNonOptional(
      "param 'networkTypes' undefined for ConnectedClients",
      useAppSelector(networkTypesSelector),
    );
    const part = { clients, networkTypes };
    // The three hooks always run in this order, and feeds that aren't wanted return an empty
    // object. Each one writes a key of its own, so merging them loses nothing.
    const connections = {
      ...useNodeGroupFeed(wirelessFeed, part),
      ...useNodeGroupFeed(switchFeed, part),
      ...useNodeGroupFeed(wiredFeed, part),
    };
    // The parent can override the connection maps, but not the clients and network types, which
    // come last. That way the list shown is the same one the feeds were matched against.
    return <Connected {...connections} {...props} {...part} />;
  };
  return named(WithConnectedClients, 'WithConnectedClients', Component);
};

// Clients and devices on a switch port

export interface LLDPGiven {
  portNumber: number;
  serialNumber: string;
  lldpMac?: string | null;
}

export interface LLDPProps {
  lldpClient?: ReturnType<typeof clientsByMac>[string];
  lldpDevice?: ReturnType<typeof devicesByMacSelector>[string];
  deviceClients: ReturnType<typeof switchPortClientsSelector>;
}

/**
 * Returns the component unchanged, so the wrapper below renders it directly.
 */
export const lldpDataComponent = <Props extends object>(
  Component: ComponentType<Props>,
): ComponentType<Props> => Component;

export const withLLDPData = <Props extends LLDPGiven>(
  Component: ComponentType<Props & LLDPProps>,
): ComponentType<Props> => {
  const Inner = lldpDataComponent(Component);
  const WithLLDPData = (props: Props) => {
    const { lldpMac, portNumber, serialNumber } = props;
    const mac = lldpMac ?? '';
    const lldpClient = useAppSelector((state) => clientsByMac(state)[mac]);
    const lldpDevice = useAppSelector((state) => devicesByMacSelector(state)[mac]);
    const deviceClients = useAppSelector((state) =>
      switchPortClientsSelector(state, { portNumber, serialNumber }),
    );
    // The looked-up values come after the props, so a parent can't replace them, unlike the live
    // data of the feeds above.
    return <Inner {...props} lldpClient={lldpClient} lldpDevice={lldpDevice} deviceClients={deviceClients} />;
  };
  return named(WithLLDPData, 'WithLLDPData', Component);
};
