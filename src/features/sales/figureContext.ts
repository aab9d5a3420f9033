import type { ReadState } from '@/core/feature/usePathRead';
import type { ViewContext } from '@/core/format/viewContext';

/** For figures that depend on whether their period was over: an answer kept beyond the end of a month knows only a part of it. */
export interface FigureContext extends ViewContext {
  readonly readAt: number;
}

export const figureContext = (ctx: ViewContext, { receivedAt }: Pick<ReadState, 'receivedAt'>): FigureContext => ({
  ...ctx,
  readAt: receivedAt ? Date.parse(receivedAt) : ctx.now,
});
