import type { ReadState } from '@/core/feature/usePathRead';

/** A read as the view-models see it. */
export type Section<Body> = { readonly state: 'loading' | 'error' } | { readonly state: 'ready'; readonly body: Body };

const LOADING = { state: 'loading' } as const;
const FAILED = { state: 'error' } as const;

export function sectionOf<Body>({ status, data }: Pick<ReadState<Body>, 'status' | 'data'>): Section<Body> {
  if (data !== null) return { state: 'ready', body: data };
  return status === 'loading' || status === 'gated' ? LOADING : FAILED;
}

/** In a list in place of what is on its way, did not come, or is not there. `TrainingPage` draws them. */
export type StateItem =
  | { readonly type: 'skeleton'; readonly key: string; readonly lines: number }
  | { readonly type: 'error'; readonly key: string }
  | {
      readonly type: 'empty';
      readonly key: string;
      readonly title: string;
      readonly body?: string;
      readonly icon?: 'person';
    };

export function sectionItems<Body, Item>(
  section: Section<Body>,
  lines: number,
  build: (body: Body) => readonly (Item | StateItem)[],
): readonly (Item | StateItem)[] {
  if (section.state === 'ready') return build(section.body);
  return [section.state === 'loading' ? { type: 'skeleton', key: 'skeleton', lines } : { type: 'error', key: 'error' }];
}

/** Rows that are drawn as one card know where it begins and ends. */
export const listed = <Row, Item>(
  rows: readonly Row[],
  build: (row: Row, first: boolean, last: boolean) => Item,
): Item[] => rows.map((row, at) => build(row, at === 0, at === rows.length - 1));
