// Where a finger or the keyboard meets something else on Android than in a browser.
(() => {
  const ROOT = 'RNGestureHandlerRootView';
  const SCROLLS = 'RCTScrollView';
  const WINDOW = 'RCTModalHostView';
  /** A page's first field is above the keyboard if no more stands over it: a title and a filter, say. */
  const TEXTS_ABOVE = 5;

  const OTHERS = /^(View|Wrap|(Internal)?TextInput|Animated.*|.*ScrollView|RefreshControl)$|Context|Provider/;
  const TOUCH = /^on(Touch|Click|Pointer|Responder|(Start|Move)ShouldSetResponder)/;
  // what keeps a view, from `ViewShadowNode.cpp` and Android's `HostPlatformViewTraitsInitializer.h`
  const KEEPS = `nativeID testID accessible accessibilityElementsHidden accessibilityViewIsModal screenReaderFocusable
    focusable hasTVPreferredFocus removeClippedSubviews elevation outlineWidth transform filter boxShadow
    needsOffscreenAlphaCompositing renderToHardwareTextureAndroid nativeBackgroundAndroid nativeForegroundAndroid
    experimental_backgroundImage experimental_accessibilityOrder`.split(/\s+/);
  const USUAL = {
    collapsable: true,
    opacity: 1,
    display: 'flex',
    overflow: 'visible',
    importantForAccessibility: 'auto',
    mixBlendMode: 'normal',
    isolation: 'auto',
    cursor: 'auto',
  };
  const isSeen = (color) => color >>> 24 > 0;
  /** React Native leaves out all other views, and touches go to what lies below them. */
  const isKept = (props) =>
    isSeen(props.backgroundColor) ||
    isSeen(props.shadowColor) ||
    /^(none|box-only)$/.test(props.pointerEvents) ||
    (typeof props.zIndex === 'number' && props.position !== 'static') ||
    KEEPS.some((name) => props[name] && props[name].length !== 0) ||
    Object.entries(USUAL).some(([name, usual]) => (props[name] ?? usual) !== usual) ||
    Object.entries(props).some(([name, value]) =>
      /^border\w*Width$/.test(name) ? typeof value === 'number' : TOUCH.test(name) && value,
    );

  const nameOf = ({ type }) =>
    typeof type === 'string' ? '' : (type?.displayName ?? type?.name ?? (type?.render ?? type?.type)?.name);
  /** React's components and native views around a view, up to its window. */
  function around({ fiber }) {
    const found = [];
    for (let at = fiber.return; at && at.type !== WINDOW; at = at.return) found.push(at);
    return found;
  }
  /** The app's own components around it, from the innermost. */
  const placeOf = (node) =>
    [...new Set(around(node).map(nameOf))]
      .filter((name) => name && !OTHERS.test(name))
      .slice(0, 8)
      .join(' < ');
  function gestureOf({ fiber }) {
    let at = fiber.return;
    while (at && typeof at.type !== 'string' && nameOf(at) !== 'GestureDetector') at = at.return;
    return at?.memoizedProps?.gesture;
  }

  /** Asked of each view as it is drawn, since a shield stays for a moment only. */
  phone.faultsOfTouch = function* (node, parent) {
    const { name, props, children, fiber } = node;
    if (name !== 'RCTView' || isKept(props) || parent?.props.collapsableChildren === false) return;
    const given = Object.entries(fiber.stateNode?.canonical.currentProps ?? {});
    const isShield = props.position === 'absolute' && children.length === 0;
    if (isShield || gestureOf(node) || given.some(([key, value]) => TOUCH.test(key) && value))
      yield `touches go through a view that draws nothing and is not collapsable={false}, in ${placeOf(node)}`;
  };

  function isUnderKeyboard(node, index, nodes) {
    const { name, props } = node;
    if (name !== 'AndroidTextInput' || props.editable === false) return false;
    const frame = around(node).find((at) => nameOf(at) === 'KeyboardAvoidingView');
    if (frame && frame.memoizedProps.enabled !== false) return false;
    const before = nodes.slice(0, index);
    const page = before.slice(before.findLastIndex((each) => each.name === 'RNSScreen' || each.name === WINDOW));
    const count = (kind) => page.filter((each) => each.name === kind).length;
    return props.multiline || count(name) > 0 || count('RCTText') > TEXTS_ABOVE;
  }
  function losesFinger(node) {
    const gestures = gestureOf(node)?.toGestureArray() ?? [];
    if (!gestures.some(({ handlerName }) => handlerName === 'PanGestureHandler')) return false;
    return around(node).findLast(({ type }) => type === ROOT || type === SCROLLS)?.type !== ROOT;
  }
  /** Asked of a page at rest. */
  phone.faultsInView = () =>
    phone.inView().flatMap((node, ...place) => {
      const label = node.props.accessibilityLabel ?? node.props.placeholder;
      return [
        isUnderKeyboard(node, ...place) && `no KeyboardAvoidingView is around the field "${label}" in ${placeOf(node)}`,
        losesFinger(node) && `no GestureHandlerRootView is around what scrolls, for the drag in ${placeOf(node)}`,
      ].filter(Boolean);
    });
})();
