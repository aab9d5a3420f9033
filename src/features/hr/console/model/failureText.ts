import { serverText, type ViewContext } from '@/core/format/viewContext';

import { codeOf } from '../../kit/tell';

/** Why a change did not go through. What has no words of its own is told by its code. */
export const failureText = (ctx: ViewContext, error: unknown): string =>
  serverText(ctx, `hr.error.${codeOf(error)}`) ?? codeOf(error);
