import type { ViewContext } from '@/core/format/viewContext';

import type { TargetScope } from '../data/draft';

/** Whether the figures also hold for the months to come. Those of a month that is over never do. */
export const scopeToggle = (ctx: ViewContext, scope: TargetScope, isPast: boolean) => ({
  label: ctx.t('team_targets.same_every_month'),
  note: isPast ? ctx.t('team_targets.past_month_only') : ctx.t('team_targets.same_every_month_note'),
  on: !isPast && scope === 'standing',
  disabled: isPast,
});

export type ScopeToggle = ReturnType<typeof scopeToggle>;
