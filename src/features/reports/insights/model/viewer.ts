export interface StoryState {
  /** The story that is shown, from 0. */
  readonly index: number;
  readonly count: number;
  /** None is all of them. */
  readonly brandIds: readonly string[];
  readonly closed: boolean;
}

export type StoryAction =
  | { readonly type: 'next' | 'prev' | 'close' }
  | { readonly type: 'count'; readonly count: number }
  | { readonly type: 'brands'; readonly brandIds: readonly string[] };

/** "next" on the last story closes them, and nothing opens them again. */
export function storyReduce(state: StoryState, action: StoryAction): StoryState {
  const { index, count } = state;
  switch (action.type) {
    case 'next':
      return count > 0 && index === count - 1 ? { ...state, closed: true } : { ...state, index: count && index + 1 };
    case 'prev':
      return { ...state, index: Math.max(0, index - 1) };
    case 'count':
      return { ...state, count: action.count, index: Math.max(0, Math.min(index, action.count - 1)) };
    case 'brands':
      return { ...state, brandIds: [...new Set(action.brandIds)].toSorted(), index: 0 };
    default:
      return { ...state, closed: true };
  }
}

/** The third where reading begins goes back. `x` is from the left edge. */
export const tapZone = (x: number, width: number, isRTL: boolean): 'next' | 'prev' =>
  (isRTL ? width - x : x) < width / 3 ? 'prev' : 'next';

/** Down, and rather far or rather fast. */
export const isCloseSwipe = (dx: number, dy: number, vy: number): boolean =>
  dy > Math.abs(dx) && (dy >= 120 || (dy >= 40 && vy > 0.8));
