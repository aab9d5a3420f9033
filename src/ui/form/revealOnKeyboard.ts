import type { Clock } from '@/platform/clock/clock';
import type { KeyboardPort, Measurable } from '@/platform/keyboard/port';

import { revealDelta } from './revealDelta';

/** The layout around the keyboard has settled by then. */
const DELAY = 150;
/** An input farther away than this belongs to another page. */
const NEAR = 2000;

interface Ports {
  clock: Clock;
  keyboard: KeyboardPort;
  /** The scroll view, while it is mounted. */
  view(): Measurable | null;
  offset(): number;
  scrollTo(y: number): void;
}

/** Scrolls the focused input into view each time the keyboard has come up. Returns the function that ends it. */
export function revealOnKeyboard({ clock, keyboard, view, offset, scrollTo }: Ports): () => void {
  const reveal = () => {
    const field = keyboard.focusedInput();
    view()?.measureInWindow((x, y, width, height) => {
      field?.measureInWindow((fieldX, fieldY, fieldWidth, fieldHeight) => {
        const middle = fieldX + fieldWidth / 2;
        const drawn = height > 0 && fieldWidth > 0;
        const inColumn = middle >= x && middle <= x + width;
        const near = fieldY + fieldHeight >= y - NEAR && fieldY <= y + height + NEAR;
        if (!drawn || !inColumn || !near) return;
        const delta = revealDelta({ y, h: height }, { y: fieldY, h: fieldHeight });
        if (Math.abs(delta) >= 1) scrollTo(Math.max(0, offset() + delta));
      });
    });
  };

  let cancel = () => {};
  const unsubscribe = keyboard.subscribe((shown) => {
    if (!shown) return;
    cancel();
    cancel = clock.after(DELAY, reveal);
  });
  return () => {
    cancel();
    unsubscribe();
  };
}
