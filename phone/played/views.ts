// The native side of everything that is drawn, and a person's view of it: finds texts and buttons, and presses them. There is no
// real layout: a view without a size of its own is as large as the screen.
import { bridge, idle, note, scope } from './bridge';

export type Props = Record<string, unknown>;

/** What all versions of a view share: React Native replaces a view by a changed copy. */
interface Family {
  parent?: View;
  current?: View;
  layout?: string;
  hasInsets?: boolean;
  isModalOpen?: boolean;
  page?: number;
}

export interface View {
  tag: number;
  name: string;
  root: number;
  props: Props;
  /** React Native's own reference to the view, which each event has to contain. */
  handle: unknown;
  children: View[];
  family: Family;
}

type Dispatch = (handle: unknown, type: string, event: object) => void;
type Sizes = (...sizes: number[]) => void;

export const screen = { width: 390, height: 844 };
export const insets = { top: 24, bottom: 16, left: 0, right: 0 };

let dispatch: Dispatch = () => {};
const roots = new Map<number, View[]>();
const families = new Map<number, Family>();

export const tagged = (tag: number): View | undefined => families.get(tag)?.current;
const newest = (view: View): View => view.family.current ?? view;

const changed = (props: Props, news: object | null = {}): Props =>
  Object.fromEntries(Object.entries({ ...props, ...news }).filter(([, value]) => value !== null));

const copy = (view: View, children: View[], news?: object): View => ({
  ...view,
  children: [...children],
  props: news ? changed(view.props, news) : view.props,
});

/** Other listeners for the events of views, such as the script engine for animations. */
export const listeners = new Set<(view: View, type: string, event: object) => void>();

/** Sends an event of a view to the app. */
export const send = (view: View, type: string, event: object = {}): void => {
  const full = { target: view.tag, ...event };
  for (const listener of listeners) listener(view, type, full);
  dispatch(newest(view).handle, type, full);
};
const sendSoon = (view: View, type: string, event?: object) => bridge.later(() => send(view, type, event));

const frameOf = ({ props }: View) => {
  const own = (name: 'width' | 'height') => {
    const size = props[name];
    return typeof size === 'number' ? size : screen[name];
  };
  return { x: 0, y: 0, width: own('width'), height: own('height') };
};

const isText = ({ name }: View) => /Text$/.test(name) && !/RawText|TextInput/.test(name);
const isModal = ({ name }: View) => /ModalHostView$/.test(name);
const isInput = ({ name }: View) => /TextInput/.test(name);

/** Mistakes of the app that a browser tolerates, but a phone doesn't. */
export const complaints = new Set<string>();
const sizes =
  /^(width|height|(min|max)(Width|Height)|margin\w*|padding\w*|top|left|right|bottom|flex(Basis|Grow|Shrink)?|fontSize|border\w*(Width|Radius)|gap|lineHeight)$/;

const complain = ({ name, props, children }: View, parent?: View) => {
  if (name === 'RNCSafeAreaProvider' && children.length === 0)
    complaints.add('the page is empty until the phone has told its insets');
  if (name === 'RCTRawText' && props.text !== '' && parent && !/Text$/.test(parent.name)) {
    complaints.add(`the text ${JSON.stringify(props.text)} stands in a ${parent.name}, outside of any text`);
  }
  for (const [prop, value] of Object.entries(props)) {
    const isOddSize = typeof value === 'string' && sizes.test(prop) && !/^(auto|-?[\d.]+%)$/.test(value);
    if (Number.isNaN(value) || (isOddSize && !name.startsWith('RNSVG'))) {
      complaints.add(`${name} has the ${prop} ${JSON.stringify(value) ?? value}`);
    }
  }
};

/** Views that are fully simulated. Any other view is noted, since what it does natively is missing here. */
const passive =
  /^(RCT(View|Text|RawText|VirtualText|ImageView|SinglelineTextInputView|MultilineTextInputView|ScrollView|ScrollContentView|SafeAreaView|ActivityIndicatorView|Switch|ModalHostView)|Android\w+|RNSVG\w+|RNS\w*(Screen|Stack|Header|WindowOverlay)\w*|RNC(SafeArea\w+|ViewPager)|RNGestureHandler\w+|ViewManagerAdapter_ExpoCamera|ModalHostView|Paragraph|Debugging\w+)$/;

/** Takes over the views that the app has rendered, and sends the events that follow, such as `topLayout`. */
const settle = (views: View[], parent?: View) => {
  for (const view of views) {
    const { family, name, props, children } = view;
    complain(view, parent);
    if (!family.current && !passive.test(name)) note(`what a ${name} does`);
    family.parent = parent;
    family.current = view;
    if (props.onLayout) {
      const layout = frameOf(view);
      const text = JSON.stringify(layout);
      if (family.layout !== text) sendSoon(view, 'topLayout', { layout });
      family.layout = text;
    }
    if (name === 'RNCSafeAreaProvider' && !family.hasInsets) {
      family.hasInsets = true;
      sendSoon(view, 'topInsetsChange', { insets, frame: { x: 0, y: 0, ...screen } });
    }
    if (isModal(view)) {
      const isOpen = props.visible !== false;
      if (isOpen !== Boolean(family.isModalOpen)) sendSoon(view, isOpen ? 'topShow' : 'topDismiss');
      family.isModalOpen = isOpen;
    }
    settle(children, view);
  }
};

const openModals = (views: View[]): View[] =>
  views.flatMap((view) =>
    isModal(view) && view.props.visible !== false ? [view] : openModals(view.children),
  );

const DISCRETE = 2;
const DEFAULT = 32;
let priority = DEFAULT;

/** Runs the work with the priority of user input, which comes before the app's other work. */
export const atOnce = (work: () => void) => {
  priority = DISCRETE;
  try {
    work();
  } finally {
    priority = DEFAULT;
  }
};

const scrollEvent = (x: number, y: number) => ({
  contentOffset: { x, y },
  contentSize: { width: screen.width, height: y + screen.height },
  layoutMeasurement: { ...screen },
  contentInset: { top: 0, left: 0, right: 0, bottom: 0 },
  zoomScale: 1,
  // Without this React Native would take the scroll for a touch, and end the press that is under way.
  responderIgnoreScroll: true,
});

const measured = {
  measure: (view: View, done: Sizes) => {
    const { width, height } = frameOf(newest(view));
    done(0, 0, width, height, 0, 0);
  },
  measureInWindow: (view: View, done: Sizes) => {
    const { width, height } = frameOf(newest(view));
    done(0, 0, width, height);
  },
  measureLayout: (view: View, _: View, __: () => void, done: Sizes) => {
    const { width, height } = frameOf(newest(view));
    done(0, 0, width, height);
  },
  getBoundingClientRect: (view: View) => {
    const { width, height } = frameOf(newest(view));
    return [0, 0, width, height];
  },
  setNativeProps: (view: View, props: object) => {
    const now = newest(view);
    now.props = changed(now.props, props);
  },
};
export const { getBoundingClientRect, setNativeProps } = measured;

/** How many views are scrolling by themselves. A press on such a view only stops it, even just after it has come to rest. */
let moving = 0;
const MOMENT = 20;

/** Runs a command that the app sends to a view, such as `focus`. */
export const command = (view: View, name: string, args: unknown): void => {
  const now = newest(view);
  if (name === 'focus') sendSoon(now, 'topFocus');
  else if (name === 'blur') sendSoon(now, 'topBlur');
  else if (/^scrollTo/.test(name)) {
    const given = Array.isArray(args) ? args : [];
    const [x, y] = name === 'scrollTo' ? given : [0, 10_000];
    sendSoon(now, 'topScroll', scrollEvent(x, y));
    const isAnimated = given.at(-1) === true;
    if (!isAnimated) return;
    moving += 1;
    bridge.later(() => {
      send(now, 'topMomentumScrollEnd', scrollEvent(x, y));
      bridge.later(() => (moving -= 1), MOMENT);
    });
  } else if (/^setPage/.test(name) && Array.isArray(args)) {
    now.family.page = args[0];
    sendSoon(now, 'topPageSelected', { position: args[0] });
  } else if (!/^(setTextAndSelection|setNativeValue|flashScrollIndicators)$/.test(name)) {
    note(`${now.name}.${name}`);
  }
};

scope.nativeFabricUIManager = {
  ...measured,
  createNode: (tag: number, name: string, root: number, props: object, handle: unknown): View => {
    const family: Family = {};
    families.set(tag, family);
    const view: View = { tag, name, root, props: changed({}, props), handle, children: [], family };
    // The animation library recognises native objects by this key.
    return Object.assign(view, { REANIMATED_MAGIC_KEY: true });
  },
  cloneNode: (view: View) => copy(view, view.children),
  cloneNodeWithNewChildren: (view: View, children: View[] = []) => copy(view, children),
  cloneNodeWithNewProps: (view: View, props: object) => copy(view, view.children, props),
  cloneNodeWithNewChildrenAndProps: (view: View, first: View[] | object, props?: object) =>
    Array.isArray(first) ? copy(view, first, props) : copy(view, [], first),
  createChildSet: (): View[] => [],
  appendChild: (parent: View, child: View) => {
    parent.children.push(child);
    return parent;
  },
  appendChildToSet: (set: View[], child: View) => void set.push(child),
  completeRoot: (root: number, set: View[]) => {
    roots.set(root, set);
    settle(set);
    // iOS never shows the second of two modals that aren't inside each other, and the app waits for it for ever.
    if (bridge.system === 'ios' && openModals(set).length > 1) {
      complaints.add(`two modals at once (${texts().slice(-4).join(' / ')})`);
    }
  },
  registerEventHandler: (handler: Dispatch) => {
    dispatch = handler;
  },
  configureNextLayoutAnimation: (_: unknown, done: () => void) => done(),
  sendAccessibilityEvent: () => note('what screen readers are told'),
  findShadowNodeByTag_DEPRECATED: tagged,
  dispatchCommand: command,
  setIsJSResponder: () => {},
  findNodeAtPoint: () => note('findNodeAtPoint'),
  compareDocumentPosition: () => 0,
  unstable_DefaultEventPriority: DEFAULT,
  unstable_DiscreteEventPriority: DISCRETE,
  unstable_ContinuousEventPriority: 8,
  unstable_IdleEventPriority: 268_435_456,
  unstable_getCurrentEventPriority: () => priority,
};

const rawText = (view: View): string =>
  view.name === 'RCTRawText' ? String(view.props.text) : view.children.map(rawText).join('');

/** What React Native's DOM functions ask about a view, such as its parent. */
export const dom = {
  ...measured,
  linkRootNode: (root: number, handle: unknown): View => ({
    ...{ tag: root, name: 'RootView', root, handle },
    ...{ props: {}, children: [], family: {} },
  }),
  getChildNodes: (view: View) => newest(view).children.map(({ handle }) => handle),
  getParentNode: ({ family }: View) => family.parent?.family.current?.handle ?? null,
  isConnected: () => true,
  compareDocumentPosition: () => 0,
  getElementById: () => null,
  getTagName: ({ name }: View) => `RN:${name}`,
  getTextContent: (view: View) => rawText(newest(view)),
  getOffset: () => [null, 0, 0],
  getScrollPosition: () => [0, 0],
  getScrollSize: (view: View) => getBoundingClientRect(view).slice(2),
  getInnerSize: (view: View) => getBoundingClientRect(view).slice(2),
  getBorderWidth: () => [0, 0, 0, 0],
  hasPointerCapture: () => false,
  ...idle('setPointerCapture', 'releasePointerCapture'),
};

const isShown = (view: View) =>
  view.props.display !== 'none' && !(isModal(view) && view.props.visible === false);

/** Which children a person sees: a stack shows its topmost screen, a pager its page. */
const seen = ({ name, children, family, props }: View): View[] => {
  if (name === 'RNSScreenStack') {
    const isFull = ({ props }: View) => !/^transparent|formSheet/.test(String(props.stackPresentation ?? ''));
    return children.slice(Math.max(0, children.findLastIndex(isFull)));
  }
  if (/^RNSScreen(Navigation)?Container$/.test(name))
    return children.filter(({ props }) => props.activityState !== 0);
  if (name === 'RNCViewPager') {
    const page = family.page ?? Number(props.initialPage ?? 0);
    return children.slice(page, page + 1);
  }
  return children;
};

const everything = () => [...roots.values()].flat();

const isPresented = ({ props }: View) =>
  /^(modal|fullScreenModal|pageSheet|formSheet)$/.test(String(props.stackPresentation));

/** Returns the topmost screen that a stack presents as a modal. The first screen of a stack is never a modal. */
const presentedPage = (views: View[]): View | undefined => {
  for (const view of views.filter(isShown).reverse()) {
    const shown = seen(view);
    const page = presentedPage(shown);
    if (page) return page;
    const own = view.name === 'RNSScreenStack' && view.children.indexOf(shown[0]) > 0 ? shown[0] : undefined;
    if (own && isPresented(own)) return own;
  }
  return undefined;
};

const overWindows = (views: View[]): View[] =>
  views.flatMap((view) => (view.name === 'RNSFullWindowOverlay' ? [view] : overWindows(view.children)));

/** On an iPhone, a modal screen covers everything but overlay windows, even bottom sheets and toasts that are drawn later. */
const onScreen = (): View[] => {
  const views = everything();
  const page = bridge.system === 'ios' ? presentedPage(views) : undefined;
  return page ? [page, ...overWindows(views)] : views;
};

/** All views that a person sees, from the back to the front. */
export const all = (views: View[] = onScreen()): View[] =>
  views.filter(isShown).flatMap((view) => [view, ...all(seen(view))]);

const paragraphs = (views: View[]): string[] =>
  views.filter(isShown).flatMap((view) => (isText(view) ? [rawText(view)] : paragraphs(seen(view))));

/** Texts as a person reads them, a paragraph at a time. */
export const texts = (): string[] => paragraphs(onScreen()).filter(Boolean);

const names = ['accessibilityLabel', 'testID', 'placeholder'];

/** Returns the frontmost view with this accessibility label. If there is none, looks for the text, then for the test id. */
export const find = (name: string): View | undefined => {
  const views = all();
  return (
    views.findLast(({ props }) => props.accessibilityLabel === name) ??
    views.findLast((view) => isText(view) && rawText(view) === name) ??
    views.findLast(({ props }) => props.testID === name)
  );
};

const isOff = ({ props }: View): boolean => Object(props.accessibilityState).disabled === true;

/** Returns the view with this name if it can be pressed now. A disabled button can't. */
export const findReady = (name: string): View | undefined => {
  if (moving > 0) return undefined;
  const found = find(name);
  for (let around = found; around; around = around.family.parent) if (isOff(newest(around))) return undefined;
  return found && !all([found]).some((view) => view.props.accessibilityRole === 'button' && isOff(view))
    ? found
    : undefined;
};

export const findField = (name: string): View | undefined =>
  all().findLast((view) => isInput(view) && names.some((prop) => view.props[prop] === name));

/** The toggle in the row of a text. */
export const findSwitch = (name: string): View | undefined => {
  for (let row = find(name); row; row = row.family.parent) {
    const found = all([newest(row)]).find((view) => /Switch$/.test(view.name));
    if (found) return found;
  }
  return undefined;
};

let clock = 1000;

/** A finger goes down on a view and up again. */
export const press = async (view: View): Promise<void> => {
  const inner = all([view]).find(({ props }) => props.accessibilityRole === 'button');
  const target = view.props.accessibilityRole || view.props.accessible ? view : (inner ?? view);
  const touch = (isDown: boolean) => {
    clock += 20;
    const place = { pageX: 20, pageY: 20, locationX: 5, locationY: 5, screenX: 20, screenY: 20 };
    const finger = {
      identifier: 0,
      target: target.tag,
      targetSurface: target.root,
      force: 1,
      timestamp: clock,
    };
    const now = { ...finger, ...place };
    const event = { ...now, touches: isDown ? [now] : [], changedTouches: [now] };
    atOnce(() => send(target, isDown ? 'topTouchStart' : 'topTouchEnd', event));
  };
  touch(true);
  await new Promise<void>((done) => void bridge.later(done, 10));
  touch(false);
};

let eventCount = 0;

export const type = (view: View, text: string): void => {
  eventCount += 1;
  atOnce(() => {
    send(view, 'topFocus');
    send(view, 'topChange', { text, eventCount });
  });
};

export const toggle = (view: View): void => {
  const value = !(view.props.value ?? view.props.on);
  atOnce(() => send(view, 'topChange', { value }));
};

export const scrollToEnd = (view: View): void => send(view, 'topScroll', scrollEvent(0, 5000));

/** Shows a code to the camera. Returns false if no camera is on. */
export const showCode = (data: string): boolean => {
  const camera = all().findLast(({ name }) => name === 'ViewManagerAdapter_ExpoCamera');
  if (camera) send(camera, 'topBarcodeScanned', { type: 'qr', data, cornerPoints: [] });
  return camera !== undefined;
};
