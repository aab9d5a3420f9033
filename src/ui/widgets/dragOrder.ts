import { createEmitter } from '@/core/async/emitter';
import type { Haptic } from '@/platform/haptics/port';

export const ROW_GAP = 8;
/** Of a row that has not been measured yet. */
const ROW_HEIGHT = 56;

export interface DragState {
  /** Keys, as the rows stand on the screen. */
  readonly order: readonly string[];
  /** The row under the finger, and how far it is drawn from its place. */
  readonly lifted: { readonly key: string; readonly dy: number } | null;
}

const sameOrder = (a: readonly string[], b: readonly string[]) => a.join('|') === b.join('|');

/** The user's order of what is there now: rows may have come and gone since the finger went down. */
export function mergeOrder(order: readonly string[], data: readonly string[]): readonly string[] {
  const merged = order.filter((key) => data.includes(key));
  for (const [at, key] of data.entries()) if (!order.includes(key)) merged.splice(at, 0, key);
  return merged;
}

/** Lets rows change places while one of them is dragged. */
export function createDragOrder(keys: readonly string[], play: (haptic: Haptic) => void) {
  const changed = createEmitter();
  const heights = new Map<string, number>();
  let data = keys;
  let report: (order: readonly string[]) => void = () => undefined;
  let state: DragState = { order: keys, lifted: null };
  /** How far the dragged row's place has moved since the start. */
  let offset = 0;

  function set(next: DragState): void {
    state = next;
    changed.emit();
  }

  return {
    state: () => state,
    subscribe: changed.on,
    measure: (key: string, height: number): void => void heights.set(key, height),
    /**
     * What the list holds now, and who is told of a new order. Other rows wait while one is dragged, unless that one
     * itself has gone.
     */
    follow(next: readonly string[], onDrop: (order: readonly string[]) => void): void {
      report = onDrop;
      if (sameOrder(data, next)) return;
      data = next;
      if (!state.lifted || !next.includes(state.lifted.key)) set({ order: next, lifted: null });
    },
    start(key: string): void {
      offset = 0;
      play('medium');
      set({ ...state, lifted: { key, dy: 0 } });
    },
    /** `translation` counts from where the finger went down. */
    move(translation: number): void {
      if (!state.lifted) return;
      const { key } = state.lifted;
      const order = [...state.order];
      // it keeps its direction, or the row would jump back over the one that it has just passed
      const way = translation < offset ? -1 : 1;
      for (let at = order.indexOf(key); ; at += way) {
        const other = order[at + way];
        const step = (heights.get(other ?? '') ?? ROW_HEIGHT) + ROW_GAP;
        if (other === undefined || (translation - offset) * way < step / 2) break;
        order[at] = other;
        order[at + way] = key;
        offset += way * step;
        play('selection');
      }
      set({ order: sameOrder(order, state.order) ? state.order : order, lifted: { key, dy: translation - offset } });
    },
    end(): void {
      if (!state.lifted) return;
      const order = mergeOrder(state.order, data);
      set({ order, lifted: null });
      if (!sameOrder(order, data)) report(order);
    },
  };
}

export type DragOrder = ReturnType<typeof createDragOrder>;
