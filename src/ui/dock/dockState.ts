// All of this runs on the UI thread, beside the scrolling itself.

export type ScreenReaderState = 'unknown' | 'on' | 'off';

/** What is around the dock when something happens. */
export interface DockEnv {
  readonly armed: boolean;
  readonly screenReader: ScreenReaderState;
  readonly keyboardOpen: boolean;
  /** Of the scroll view in focus, with the room that it leaves for the dock. */
  readonly contentHeight: number;
  readonly viewportHeight: number;
  /** That room. */
  readonly shellPadding: number;
}

export type ScrollEventType = 'scroll' | 'beginDrag' | 'endDrag' | 'momentumBegin' | 'momentumEnd';
export type DockEvent =
  | { readonly type: ScrollEventType; readonly y: number }
  | { readonly type: 'measure' | 'foreground' | 'popBack' | 'reTap' | 'tabSwitch' };

export interface DockScrollState {
  readonly hidden: boolean;
  /** Where the present movement began: the highest place since the dock came, or the lowest since it went. */
  readonly from: number | null;
}

export const INITIAL_DOCK_SCROLL: DockScrollState = { hidden: false, from: null };

const HIDE_AFTER = 40;
const SHOW_AFTER = 16;
const TOP = 24;
/** A finger trembles: smaller steps back are not followed. */
const STEP = 8;

/** The launch is over, and it is known whether a screen reader is on. */
export function isArmed(launchDone: boolean, screenReader: ScreenReaderState): boolean {
  'worklet';
  return launchDone && screenReader !== 'unknown';
}

export function contentFits({ contentHeight, viewportHeight, shellPadding }: DockEnv): boolean {
  'worklet';
  return contentHeight - shellPadding <= viewportHeight;
}

export function mayHide(env: DockEnv): boolean {
  'worklet';
  return env.armed && env.screenReader === 'off' && !env.keyboardOpen && !contentFits(env);
}

function onScroll(state: DockScrollState, y: number): DockScrollState {
  'worklet';
  const { hidden, from } = state;
  if (from === null) return { hidden, from: y };
  if (hidden) {
    if (y <= TOP || from - y >= SHOW_AFTER) return { hidden: false, from: y };
    return y - from >= STEP ? { hidden, from: y } : state;
  }
  if (y > TOP && y - from >= HIDE_AFTER) return { hidden: true, from: y };
  return from - y >= STEP ? { hidden, from: y } : state;
}

/** Reading on hides the dock, and reading back brings it. Gives back the same object when nothing changes. */
export function nextDock(state: DockScrollState, event: DockEvent, env: DockEnv): DockScrollState {
  'worklet';
  const shown = !state.hidden && state.from === null ? state : { hidden: false, from: null };
  if (!mayHide(env)) return shown;
  switch (event.type) {
    case 'scroll':
      return onScroll(state, event.y);
    case 'endDrag':
    case 'momentumEnd':
      // at rest on the last line: there is nothing to cover, and room for the dock
      return state.hidden && event.y + env.viewportHeight >= env.contentHeight - 1 ? shown : state;
    case 'foreground':
    case 'popBack':
    case 'reTap':
    case 'tabSwitch':
      // the next offset may be another screen's, so the movement begins there
      return shown;
    default:
      return state;
  }
}
