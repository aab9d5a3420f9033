import { createContext } from 'react';

import type { Clock } from '@/platform/clock/clock';
import type { Measurable } from '@/platform/keyboard/port';

/** The errors of a press are drawn and laid out by then. */
const DELAY = 60;
/** Above the field, so that its label is seen too. */
const HEADROOM = 56;

export interface FormScroll {
  /** The content that moves. */
  getInnerViewRef(): Measurable | null;
  scrollTo(to: { y: number; animated: boolean }): void;
}

/** Null for what is not drawn. */
const topOf = (view: Measurable) =>
  new Promise<number | null>((tell) => view.measureInWindow((_x, y, _width, height) => tell(height > 0 ? y : null)));

/** Knows what is marked as wrong in one form, and scrolls to the highest of it after a try to send. */
export function createFirstError(clock: Clock) {
  const fields = new Set<Measurable>();
  // a banner that sums the fields up must not keep them out of sight
  const banners = new Set<Measurable>();
  let scroll: FormScroll | null = null;
  // a try stays open until something is wrong: the server's refusal comes later than the form's own
  let isTried = false;
  let cancel = () => {};

  async function reveal(): Promise<void> {
    const content = scroll?.getInnerViewRef();
    const faults = fields.size > 0 ? fields : banners;
    if (!content || faults.size === 0) return;
    isTried = false;
    const [start, ...tops] = await Promise.all([content, ...faults].map(topOf));
    const drawn = tops.filter((top) => top !== null);
    if (typeof start !== 'number' || drawn.length === 0) return;
    scroll?.scrollTo({ y: Math.max(0, Math.min(...drawn) - start - HEADROOM), animated: true });
  }
  function soon(): void {
    cancel();
    cancel = clock.after(DELAY, () => void reveal());
  }

  return {
    scrollsIn: (view: unknown): void => {
      scroll = view as FormScroll | null;
    },
    /** Returns the function that takes the mark away. */
    mark(view: Measurable, isBanner = false): () => void {
      const faults = isBanner ? banners : fields;
      faults.add(view);
      if (isTried) soon();
      return () => void faults.delete(view);
    },
    tried(): void {
      isTried = true;
      soon();
    },
  };
}

export const FirstError = createContext<ReturnType<typeof createFirstError> | null>(null);
