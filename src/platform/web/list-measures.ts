// Metro puts this in place of FlashList's own measuring in the browser. There a covered page has no size: the list would
// take every item for 0 high, mount them all, and crash in the loop (the package's issue 2231).
import * as own from '@shopify/flash-list/dist/recyclerview/utils/measureLayout.web';

type Layout = ReturnType<typeof own.measureParentSize>;

const seen = new WeakMap<Element, Layout>();
/** For a list that was never in view. */
const GUESSED_ITEM_HEIGHT = 100;
const guess = (height: number): Layout => ({ x: 0, y: 0, width: window.innerWidth, height });

/** While it is covered, an element keeps the size that it had. */
function lastSeen(element: Element, now: Layout, otherwise: Layout): Layout {
  if (element.getClientRects().length === 0) return { ...(seen.get(element) ?? otherwise) };
  seen.set(element, { ...now });
  return now;
}

export const { areDimensionsEqual, areDimensionsNotEqual, roundOffPixel } = own;

export const measureParentSize = (view: Element): Layout =>
  lastSeen(view, own.measureParentSize(view), guess(window.innerHeight));

export const measureFirstChildLayout = (child: Element, parent: Element): Layout =>
  lastSeen(child, own.measureFirstChildLayout(child, parent), guess(0));

export const measureItemLayout = (item: Element, before: Layout | undefined): Layout =>
  lastSeen(item, own.measureItemLayout(item, before), guess(GUESSED_ITEM_HEIGHT));
