// oxlint-disable oxc/no-map-spread
// The native half of React Native: timers, its own modules, and a screen that keeps views without laying them out.
globalThis.phone = { pending: new Map(), callable: {}, lastId: 0 };

/** Asks the machine. Only text crosses, so that no object of Node's gets into the app. */
phone.ask = (name, ...args) => {
  const { value, error } = phone.parse(askMachine(JSON.stringify([name, ...args], phone.packBytes)));
  if (error) throw new Error(error);
  return value;
};
phone.packBytes = (_, value) => (value instanceof Uint8Array ? { $bytes: Array.from(value) } : value);
phone.unpackBytes = (_, value) => {
  if (typeof value?.$bytes !== 'string') return value;
  const bytes = new Uint8Array(value.$bytes.length);
  for (let at = 0; at < bytes.length; at++) bytes[at] = value.$bytes.charCodeAt(at);
  return bytes;
};
phone.parse = (text) => JSON.parse(text, text.includes('"$bytes"') ? phone.unpackBytes : undefined);
phone.fault = (what) => phone.ask('fault', what?.stack ?? String(what));
phone.later = (name, work, ...args) => (
  phone.pending.set(++phone.lastId, work),
  phone.ask(name, phone.lastId, ...args),
  phone.lastId
);
/** The machine's way in. */
globalThis.tellPhone = (text) => {
  const [name, ...args] = phone.parse(text);
  return JSON.stringify(phone[name](...args) ?? null);
};
phone.answer = (id, value, again) => {
  const work = phone.pending.get(id);
  if (!again) phone.pending.delete(id);
  try {
    work?.(value);
  } catch (error) {
    phone.fault(error);
  }
};
/** What has not been given a behaviour does nothing. */
phone.lenient = (known) =>
  new Proxy(known, { get: (_, name) => known[name] ?? (name === 'then' ? undefined : () => {}) });

(() => {
  const { ask, later, lenient, fault } = phone;
  const facts = (phone.facts = ask('facts'));
  const timer =
    (again) =>
    (work, ms, ...args) =>
      later('timer', () => work(...args), Number(ms) || 0, again);
  const clear = (id) => void (phone.pending.delete(id) && ask('clearTimer', id));
  const after = timer(false);
  Object.assign(globalThis, {
    setTimeout: after,
    setInterval: timer(true),
    requestAnimationFrame: (work) => after(() => work(performance.now()), 16),
    clearTimeout: clear,
    clearInterval: clear,
    cancelAnimationFrame: clear,
    nativePerformanceNow: () => Date.now() - facts.startedAt,
    nativeLoggingHook: (text, level) => (level === 3 ? fault(text) : level === 2 && ask('warning', text)),
    RN$Bridgeless: true,
    RN$registerCallableModule: (name, get) => void (phone.callable[name] = get),
    RN$handleException: (error) => (fault(error), true),
    RN$LegacyInterop_UIManager_getConstants: () => ({}),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: () => null,
    __nativeComponentRegistry__hasComponent: () => true,
  });
  // React's work takes turns with timers, as on a phone; its own fallback would run it all in one go
  const take = (task) =>
    after(() => !task.isCancelled && typeof (task.work = task.work(false)) === 'function' && take(task));
  globalThis.nativeRuntimeScheduler = {
    ...Object.fromEntries(
      ['Immediate', 'UserBlocking', 'Normal', 'Low', 'Idle'].map((name, at) => [`unstable_${name}Priority`, at + 1]),
    ),
    unstable_scheduleCallback(_priority, work) {
      const task = { work };
      take(task);
      return task;
    },
    unstable_cancelCallback: (task) => void (task.isCancelled = true),
    unstable_getCurrentPriorityLevel: () => 3,
    unstable_shouldYield: () => false,
    unstable_requestPaint() {},
    unstable_now: nativePerformanceNow,
  };
  phone.emit = (event, data) => phone.callable.RCTDeviceEventEmitter().emit(event, data);

  const screen = { width: 360, height: 740, scale: 2, fontScale: 1, densityDpi: 320 };
  const frame = { x: 0, y: 0, width: screen.width, height: screen.height };
  const insets = { top: 24, right: 0, bottom: 48, left: 0 };
  const constants = (values, more) => ({ getConstants: () => values, ...values, ...more });
  const soon = Promise.resolve();
  const no = (answer) => answer(false);
  const sizeOf = ({ props: { width, height, flex, position } }) => ({
    ...frame,
    width: typeof width === 'number' ? width : frame.width,
    height: typeof height === 'number' ? height : flex || position === 'absolute' ? frame.height : 48,
  });
  const measure = (node, tell) => tell(0, 0, sizeOf(node).width, sizeOf(node).height, 0, 0);
  const measuring = {
    measure,
    measureInWindow: measure,
    measureLayout: (node, _in, _fail, tell) => measure(node, tell),
    getBoundingClientRect: (node) => Object.values(sizeOf(node)),
  };

  const modules = {
    PlatformConstants: constants({ Version: 34, Release: '14', Model: 'Test', reactNativeVersion: facts.reactNative }),
    DeviceInfo: constants({
      Dimensions: { windowPhysicalPixels: undefined, window: screen, screen },
      isEdgeToEdge: true,
    }),
    SourceCode: constants({ scriptURL: 'assets://index.android.bundle' }),
    StatusBarManager: constants({ HEIGHT: insets.top, DEFAULT_BACKGROUND_COLOR: 0 }),
    RNCSafeAreaContext: constants({ initialWindowMetrics: { insets, frame } }),
    AppState: constants({ initialAppState: 'active' }, { getCurrentAppState: (tell) => tell({ app_state: 'active' }) }),
    I18nManager: constants(
      { isRTL: facts.isRTL, doLeftAndRightSwapInRTL: true },
      { forceRTL: (force) => ask('forceRTL', force) },
    ),
    Appearance: { getColorScheme: () => 'light' },
    AccessibilityInfo: { isReduceMotionEnabled: no, isTouchExplorationEnabled: no },
    IntentAndroid: { getInitialURL: async () => null, openURL: async () => {} },
    BlobModule: constants({ BLOB_URI_SCHEME: 'blob', BLOB_URI_HOST: null }),
    ExceptionsManager: { reportException: ({ message }) => fault(message) },
    NativeMicrotasksCxx: { queueMicrotask: (work) => void soon.then(work).catch(fault) },
    NativeIdleCallbacksCxx: {
      requestIdleCallback: (work) => after(() => work({ didTimeout: false, timeRemaining: () => 50 })),
      cancelIdleCallback: clear,
    },
    NativeDOMCxx: {
      ...measuring,
      linkRootNode: () => ({ props: {} }),
      isConnected: () => true,
      getChildNodes: () => [],
    },
    NativeAnimatedModule: { startAnimatingNode: (_id, _node, _how, done) => after(() => done({ finished: true })) },
    RNGestureHandlerModule: { install: () => true },
    ReanimatedModule: { installTurboModule: () => true },
    RNSentry: {
      initNativeSdk: async ({ dsn }) => (ask('reporter', 'address', dsn), true),
      captureEnvelope: async (base64) => (ask('reporter', 'envelope', base64), true),
      addBreadcrumb: (crumb) => ask('reporter', 'breadcrumb', JSON.stringify(crumb)),
      fetchNativeRelease: async () => ({ id: facts.config.android.package, version: facts.config.version, build: '1' }),
    },
  };
  const silent = `DeviceEventManager HeadlessJsTaskSupport ImageLoader Networking SoundManager
    Clipboard LinkingManager PermissionsAndroid ShareModule ToastAndroid Vibration WebSocketModule FileReaderModule NativeReactNativeFeatureFlagsCxx`;
  for (const name of silent.split(/\s+/)) modules[name] = {};
  for (const [name, promises] of Object.entries(facts.turboModules)) {
    modules[name] = { ...Object.fromEntries(promises.map((call) => [call, async () => {}])), ...modules[name] };
  }
  globalThis.nativeModuleProxy = Object.fromEntries(
    Object.entries(modules).map(([name, known]) => [name, lenient(known)]),
  );

  let shown = [];
  let commits = 0;
  let dispatch;
  const measured = new Set();
  const clone = (node, children, props) => ({ ...node, children, props: { ...node.props, ...props } });
  const send = (node, event, data) => dispatch(node.fiber, event, { target: node.tag, ...data });
  /** React makes a new node whenever something in or below it changes, so a walk skips what it has met before. */
  const eachNew = (met, visit) =>
    function walk(nodes, parent) {
      for (const node of nodes) {
        if (met.has(node)) continue;
        met.add(node);
        visit(node, parent);
        walk(node.children, node);
      }
    };
  const layOut = eachNew(new WeakSet(), (node) => {
    if (measured.has(node.tag)) return;
    measured.add(node.tag);
    if (node.props.onLayout) send(node, 'topLayout', { layout: sizeOf(node) });
    if (node.name === 'RNCSafeAreaProvider') send(node, 'topInsetsChange', { insets, frame });
    if (node.name === 'RCTModalHostView') send(node, 'topShow');
    if (node.name === 'RNSScreen') ['topWillAppear', 'topAppear'].forEach((event) => send(node, event));
  });
  const inspect = eachNew(new WeakSet(), (node, parent) =>
    [...faultsOf(node, parent), ...phone.faultsOfTouch(node, parent)].forEach(fault),
  );
  globalThis.nativeFabricUIManager = lenient({
    ...measuring,
    // by the magic key worklets know an object of the native side, and leave it uncopied
    createNode: (tag, name, _root, props, fiber) => ({
      tag,
      name,
      props: { ...props },
      fiber,
      children: [],
      REANIMATED_MAGIC_KEY: true,
    }),
    cloneNodeWithNewChildren: (node) => clone(node, []),
    cloneNodeWithNewProps: (node, props) => clone(node, [...node.children], props),
    cloneNodeWithNewChildrenAndProps: (node, props) => clone(node, [], props),
    appendChild: (parent, child) => parent.children.push(child),
    createChildSet: () => [],
    appendChildToSet: (set, child) => set.push(child),
    registerEventHandler: (handler) => void (dispatch = handler),
    completeRoot(_root, nodes) {
      shown = nodes;
      commits++;
      inspect(nodes);
      after(() => layOut(shown));
    },
  });

  const TEXTS = /^(RCTText|RCTVirtualText|RCTSelectableText|AndroidTextInput)$/;
  const LENGTH =
    /^((min|max)?(width|height)|top|bottom|left|right|start|end|flexBasis|(margin|padding|inset).*|.*(gap|radius))$/i;
  const NUMBER =
    /^(flex|flexGrow|flexShrink|fontSize|lineHeight|letterSpacing|opacity|zIndex|elevation|border.*Width)$/;
  const WORDS = {
    position: /^(absolute|relative|static)$/,
    display: /^(flex|none|contents)$/,
    textAlign: /^(auto|left|right|center|justify)$/,
  };
  const isNothing = (parsed) => [parsed ?? []].flat().length === 0;
  const flatten = (style) => (Array.isArray(style) ? Object.assign({}, ...style.map(flatten)) : style || {});

  /** What a browser would draw, and a phone drops or dies of. */
  function* faultsOf({ name, props, fiber }, parent) {
    if (name === 'RCTRawText') {
      if (props.text && !TEXTS.test(parent.name)) yield `"${props.text}" stands outside <Text>`;
      return;
    }
    const { currentProps, viewConfig } = fiber.stateNode?.canonical ?? {};
    const known = viewConfig?.validAttributes.style;
    for (const [key, value] of Object.entries(known ? flatten(currentProps.style) : {})) {
      if (value === undefined || value === null) continue;
      const isWrong =
        !known[key] ||
        Number.isNaN(value) ||
        (typeof value === 'string' &&
          !/^(none)?$/.test(value) &&
          known[key].process &&
          isNothing(known[key].process(value))) ||
        (NUMBER.test(key) && typeof value !== 'number') ||
        (LENGTH.test(key) && typeof value === 'string' && !/^(auto|-?[\d.]+%)$/.test(value)) ||
        (WORDS[key] && !WORDS[key].test(value)) ||
        (key === 'fontFamily' && !facts.fonts.includes(value));
      if (isWrong) yield `<${name}> has the style ${key}: ${JSON.stringify(value)}`;
    }
  }

  const textOf = (node) => node.props.text ?? node.children.map(textOf).join('');
  /** Of a stack only the top screen is seen. */
  const seen = (nodes) =>
    nodes
      .filter(({ props }) => props.display !== 'none' && props.activityState !== 0)
      .flatMap((node) => [node, ...seen(node.name === 'RNSScreenStack' ? node.children.slice(-1) : node.children)]);
  const labelOf = (node) => node.props.accessibilityLabel ?? textOf(node);
  const isButton = ({ name, props }) => name === 'RCTView' && props.accessible && props.focusable;

  Object.assign(phone, {
    start: () => RN$AppRegistry.runApplication('main', { rootTag: 11, initialProps: {}, fabric: true }),
    commits: () => commits,
    inView: () => seen(shown),
    look(nodes = seen(shown)) {
      return {
        screens: nodes.flatMap(({ name, props }) => (name === 'RNSScreen' && props.screenId) || []),
        texts: nodes.filter(({ name }) => name === 'RCTText').map(textOf),
        buttons: nodes.filter(isButton).map(labelOf),
      };
    },
    /** The padding of the views around a button, at their bottom. */
    roomBelow(label) {
      const below = (node) => {
        if (isButton(node) && labelOf(node) === label) return 0;
        const inside = node.children.map(below).findLast((room) => room !== undefined);
        return inside === undefined ? inside : inside + (node.props.paddingBottom ?? 0);
      };
      return below({ props: {}, children: shown });
    },
    hasGlobal: (name) => name in globalThis,
    pluralOf: (language, count) => new Intl.PluralRules(language).select(count),
    crash: (text) => ErrorUtils.reportFatalError(new Error(text)),
    type(label, text) {
      const field = seen(shown).find((node) => node.name === 'AndroidTextInput' && labelOf(node) === label);
      send(field, 'topFocus');
      send(field, 'topChange', { text, eventCount: ++phone.lastId });
    },
    press(label) {
      const button = seen(shown).findLast((node) => isButton(node) && labelOf(node) === label);
      const touch = { identifier: 0, target: button.tag, pageX: 1, pageY: 1, timestamp: performance.now() };
      send(button, 'topTouchStart', { ...touch, touches: [touch], changedTouches: [touch] });
      send(button, 'topTouchEnd', { ...touch, touches: [], changedTouches: [touch] });
    },
  });
})();
