import { createEmitter } from '@/core/async/emitter';
import type { Haptic } from '@/platform/haptics/port';

export const ROW_GAP = 8;
/** Of a row that has not been measured yet. */
const ROW_HEIGHT = 56;

interface DragState {
  /** Keys as the rows are laid out. They stay while one is dragged: a view that moves to another place loses the finger. */
  readonly laid: readonly string[];
  /** Keys as the user sees them. */
  readonly order: readonly string[];
  /** The row under the finger, and how far it is drawn from its place in the order. */
  readonly lifted: { readonly key: string; readonly dy: number } | null;
}

const sameOrder = (a: readonly string[], b: readonly string[]) => a.join('|') === b.join('|');
const idle = (order: readonly string[]): DragState => ({ laid: order, order, lifted: null });

/** The user's order of what is there now: rows may have come while the finger was down. */
function mergeOrder(order: readonly string[], data: readonly string[]): readonly string[] {
  const merged = [...order];
  for (const [at, key] of data.entries()) if (!order.includes(key)) merged.splice(at, 0, key);
  return merged;
}

/** Lets rows change places while one of them is dragged. */
export function createDragOrder(keys: readonly string[], play: (haptic: Haptic) => void) {
  const changed = createEmitter();
  const heights = new Map<string, number>();
  let data = keys;
  let report: (order: readonly string[]) => void = () => undefined;
  let state = idle(keys);

  function set(next: DragState): void {
    state = next;
    changed.emit();
  }
  const step = (key: string) => (heights.get(key) ?? ROW_HEIGHT) + ROW_GAP;
  const top = (order: readonly string[], key: string) =>
    order.slice(0, order.indexOf(key)).reduce((sum, above) => sum + step(above), 0);
  /** How far the row's place is from where it is laid out. */
  const offsetOf = (key: string) => (state.lifted ? top(state.order, key) - top(state.laid, key) : 0);

  return {
    state: () => state,
    subscribe: changed.on,
    measure: (key: string, height: number): void => void heights.set(key, height),
    /** How far the row is to be drawn from where it is laid out. */
    shiftOf: (key: string): number => offsetOf(key) + (state.lifted?.key === key ? state.lifted.dy : 0),
    /**
     * What the list holds now, and who is told of a new order. While a row is dragged, new rows wait and only what has
     * gone leaves.
     */
    follow(next: readonly string[], onDrop: (order: readonly string[]) => void): void {
      report = onDrop;
      if (sameOrder(data, next)) return;
      data = next;
      const { laid, order, lifted } = state;
      const isThere = (key: string) => next.includes(key);
      if (!lifted || !isThere(lifted.key)) set(idle(next));
      else set({ laid: laid.filter(isThere), order: order.filter(isThere), lifted });
    },
    start(key: string): void {
      play('medium');
      set({ ...state, lifted: { key, dy: 0 } });
    },
    /** `translation` counts from where the finger went down. */
    move(translation: number): void {
      if (!state.lifted) return;
      const { key } = state.lifted;
      const order = [...state.order];
      let dy = translation - offsetOf(key);
      // it keeps its direction, or the row would jump back over the one that it has just passed
      const way = dy < 0 ? -1 : 1;
      for (let at = order.indexOf(key); ; at += way) {
        const other = order[at + way];
        if (other === undefined || dy * way < step(other) / 2) break;
        order[at] = other;
        order[at + way] = key;
        dy -= way * step(other);
        play('selection');
      }
      set({ ...state, order: sameOrder(order, state.order) ? state.order : order, lifted: { key, dy } });
    },
    end(): void {
      if (!state.lifted) return;
      const order = mergeOrder(state.order, data);
      set(idle(order));
      if (!sameOrder(order, data)) report(order);
    },
  };
}

export type DragOrder = ReturnType<typeof createDragOrder>;
