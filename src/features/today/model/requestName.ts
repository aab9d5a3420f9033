import type { ViewContext } from '@/core/format/viewContext';
import { type NamedRequest, requestNoun, requestTypeLabel, streamBHrNoun } from '@/features/requests/requestNoun';

/** What a request is called on Today. Not every type comes with a title of its own. */
export const requestName = (ctx: ViewContext, request: NamedRequest): string =>
  streamBHrNoun(ctx.t, request.type, request.detail?.kind) ??
  (requestTypeLabel(ctx, request) || requestNoun(ctx, { type: request.type }));
