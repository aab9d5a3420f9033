import type { ViewContext } from '@/core/format/viewContext';

import { type ActionList, actionListVM, type AlphaScope } from '../../actionList';
import type { SalesBase } from '../../useSalesBase';

/** The action list that an answer says it is cut to. */
export const scopeStrip = (
  ctx: ViewContext,
  { served, brands }: Pick<SalesBase, 'served' | 'brands'>,
  answer: { readonly alpha_scopes: readonly AlphaScope[] } | null,
): ActionList | null =>
  actionListVM(ctx, {
    on: served['alpha.action_scope'],
    scopes: answer?.alpha_scopes ?? [],
    brands,
    multi: brands.length > 1,
  });
