import type { ViewContext } from '@/core/format/viewContext';
import type { IconName } from '@/ui/icon/glyphs';

interface Words {
  readonly title: string;
  readonly body: string | null;
}

/** What stands in a list in place of its rows. */
export type StateItem = { readonly key: string } & (
  | { readonly type: 'skeleton'; readonly lines: number }
  | ({ readonly type: 'error'; readonly retry: string } & Words)
  | ({ readonly type: 'empty'; readonly icon: IconName; readonly tone: 'stone' | 'green' | 'blue' } & Words)
);
type Empty = Extract<StateItem, { type: 'empty' }>;

export const skeletonItem = (key: string, lines: number): StateItem => ({ type: 'skeleton', key, lines });

export const errorItem = (ctx: ViewContext, key: string, title = ctx.t('today.couldnt_reach_tarvo')): StateItem => ({
  type: 'error',
  key,
  title,
  body: ctx.t('today.check_your_connection_and_try_again'),
  retry: ctx.t('today.retry'),
});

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
