import { z } from 'zod';

import { id, number } from '@/core/feature/members';
import { recordOf } from '@/core/feature/parse';
import { lenientList, parseWith } from '@/core/feature/schema';
import { counted } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';

import { quarterName, yearText } from './periodLabels';
import type { SalesBrand } from './salesBoot';

// Some employees see a brand's ERP figures only for the products on their action list.

export const AlphaScopeSchema = z.object({
  kind: z.literal('action_list'),
  brand_id: id,
  lists: lenientList(z.object({ year: z.int(), quarter: z.int().min(1).max(4) })),
  sku_count: number,
});
export type AlphaScope = z.output<typeof AlphaScopeSchema>;

const ALPHA_HIDDEN_KEYS = ['customers', 'budget'] as const;

export const alphaScopeFields = {
  alpha_scopes: lenientList(AlphaScopeSchema),
  alpha_hidden: lenientList(z.enum(ALPHA_HIDDEN_KEYS)),
};
const ScopedSchema = z.object(alphaScopeFields);

export function alphaScopeOf(body: unknown) {
  const parsed = parseWith(ScopedSchema, body);
  return { scopes: parsed?.alpha_scopes ?? [], hidden: parsed?.alpha_hidden ?? [] };
}

const hiddenFor = (reason: string) => (body: unknown) =>
  recordOf(body)['hidden'] === true && recordOf(body)['reason'] === reason;

/** Such a section goes without a word. */
export const isHiddenForRole = hiddenFor('not_for_role');
/** Such a section keeps its title, and says that it is not available. */
export const isActionListHidden = hiddenFor('action_list_scope');

export const valueHidden = (scopeOn: boolean, body: unknown, key: (typeof ALPHA_HIDDEN_KEYS)[number]): boolean =>
  scopeOn && (isActionListHidden(body) || alphaScopeOf(body).hidden.includes(key));

export const notAvailableText = (ctx: ViewContext): string => ctx.t('sales.action_list_not_available');

export function listsPeriod(ctx: ViewContext, lists: AlphaScope['lists']): string {
  const names = lists
    .toSorted((a, b) => a.year - b.year || a.quarter - b.quarter)
    .map(({ year, quarter }) => `${quarterName(ctx, quarter)} ${yearText(ctx, year)}`);
  return [...new Set(names)].join(ctx.t('sales.bi_list_sep'));
}

export function actionListLine(ctx: ViewContext, { sku_count, lists }: AlphaScope): string | null {
  if (sku_count === null) return null;
  const line = counted(ctx, 'sales.action_list_line', Math.round(sku_count), { period: listsPeriod(ctx, lists) });
  return line && line.replace(/\s*·\s*·\s*/, ' · ');
}

export interface ActionList {
  readonly lines: readonly string[];
  readonly rule: string;
}

interface Input {
  readonly on: boolean;
  readonly scopes: readonly AlphaScope[];
  readonly brands: readonly SalesBrand[];
  /** Each line names its brand. */
  readonly multi: boolean;
}

export function actionListVM(ctx: ViewContext, { on, scopes, brands, multi }: Input): ActionList | null {
  const place = ({ brand_id }: AlphaScope) => {
    const at = brands.findIndex((brand) => brand.id === brand_id);
    return at < 0 ? brands.length : at;
  };
  const lines = (on ? scopes : [])
    .filter((scope, at) => scopes.findIndex(({ brand_id }) => brand_id === scope.brand_id) === at)
    .toSorted((a, b) => place(a) - place(b))
    .flatMap((scope) => {
      const line = actionListLine(ctx, scope);
      return (line && joined(multi && run(brands[place(scope)]?.name, ctx.lang), line)) || [];
    });
  return lines.length > 0 ? { lines, rule: ctx.t('sales.action_list_rule') } : null;
}
