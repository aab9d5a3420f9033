import type { ViewContext } from '@/core/format/viewContext';
import type { IconName } from '@/ui/icon/glyphs';

/** What stands in a list in place of its rows. */
export type StateItem = { readonly key: string } & (
  | { readonly type: 'skeleton'; readonly lines: number }
  | { readonly type: 'error'; readonly title: string | null }
  | {
      readonly type: 'empty';
      readonly icon: IconName;
      readonly tone: 'stone' | 'green' | 'blue';
      readonly title: string;
      readonly body: string | null;
    }
);
type Empty = Extract<StateItem, { type: 'empty' }>;

export const skeletonItem = (key: string, lines: number): StateItem => ({ type: 'skeleton', key, lines });

/** Without a title it has the usual words. */
export const errorItem = (key: string, title: string | null = null): StateItem => ({ type: 'error', key, title });

export const emptyItem = (
  key: string,
  title: string,
  look: Partial<Pick<Empty, 'icon' | 'tone' | 'body'>> = {},
): StateItem => ({
  type: 'empty',
  key,
  title,
  icon: 'cal',
  tone: 'stone',
  body: null,
  ...look,
});

/** The representative is not among those whom the viewer may see. */
export const goneItem = (ctx: ViewContext): StateItem =>
  emptyItem('gone', ctx.t('field.daily_gone_title'), { icon: 'person', body: ctx.t('field.daily_gone_body') });
