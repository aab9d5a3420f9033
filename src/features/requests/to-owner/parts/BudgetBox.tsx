/*
 * Puts a brand's conference budget for the year into a few lines of text. confBudgetView works out
 * the figures, and the component only chooses the lines. What was spent is shown with or without a
 * budget, while the waiting and remaining amounts need one.
 */
import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { confBudgetView, iqd } from '../conference';
import type { ConfBudget, ConfDetail } from '../data/confRecords';
import { rt } from '../formats';

interface Props {
  ctx: ViewContext;
  d: Pick<ConfDetail, 'brand' | 'status'> & { readonly budget: ConfBudget };
}

/** What the brand has for conferences this year, and what is left after this one. */
export function BudgetBox({ ctx, d }: Props) {
  const t = rt(ctx);
  const view = confBudgetView(d.budget);
  // Other statuses do not draw on the budget, so the line with what is left after this request is
  // dropped for them, even where the brand has a budget.
  const takesMoney = d.status === 'pending' || d.status === 'approved';
  const year = isolate(String(view.year));
  // A null amount is written as zero, so no text is left with an empty gap.
  const sum = (amount: number | null) => isolate(iqd(amount ?? 0));
  // Pairs an amount with its count under the names that both the spent and the waiting text take.
  const of = (amount: number, count: number) => ({ amount: sum(amount), n: isolate(String(count)) });
  return (
    <CardRow>
      <Text variant="body" weight="semibold" style={PRIMARY}>
        {view.hasBudget
          ? t('conf_budget_line', { brand: isolate(d.brand), year, budget: sum(view.budget) })
          : t('conf_budget_none', { year })}
      </Text>
      <Text variant="meta" style={SECONDARY}>
        {t('conf_budget_spent', of(view.spent, view.spentCount))}
      </Text>
      {view.hasBudget ? (
        <>
          <Text variant="meta" style={SECONDARY}>
            {t('conf_budget_waiting', of(view.waiting, view.waitingCount))}
          </Text>
          {takesMoney ? (
            <Text variant="body" weight="semibold" style={view.overBudget ? DANGER : PRIMARY}>
              {t('conf_budget_after', { amount: sum(view.remainingAfter) })}
            </Text>
          ) : null}
        </>
      ) : null}
    </CardRow>
  );
}

const { primary, secondary, dangerInk } = tokens.textColors;
const PRIMARY = { color: primary };
const SECONDARY = { color: secondary };
const DANGER = { color: dangerInk };
