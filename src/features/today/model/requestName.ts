import type { BilingualName } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { requestNoun, requestTypeLabel, streamBHrNoun } from '@/features/requests/requestNoun';

import type { RequestDetail } from './requestRows';

interface Named {
  readonly type: string;
  readonly title: BilingualName | null;
  readonly detail: Partial<RequestDetail> | null;
}

/** What a request is called on Today. Not every type comes with a title of its own. */
export const requestName = (ctx: ViewContext, { type, title, detail }: Named): string =>
  streamBHrNoun(ctx.t, type, detail?.hr_request_type) ??
  (requestTypeLabel(ctx, { type, title, detail }) || requestNoun(ctx, { type }));
