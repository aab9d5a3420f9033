/*
 * Condenses the month into one card, or into null when there is nothing to show. A viewer with a
 * record and nobody else listed gets their own status, a line and a few rule chips; otherwise the
 * card holds a tally of the others, with the viewer's status beside it if they have one. Wording
 * and counts come from personVM and tallyOf, as on the full screen.
 */
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { joinA11y } from '@/ui/text/joinA11y';

import type { MonthRules, MonthStatus } from './data/monthRules';
import { rulesText } from './model/counted';
import { monthRulesHidden, updatedText } from './model/monthScreenVM';
import { personVM, tallyOf } from './model/personVM';

const OWN_LINES: Readonly<Record<MonthStatus, TextKey>> = {
  deduct: 'monthRules.card_self_deduct',
  warning: 'monthRules.card_self_warning',
  close: 'monthRules.card_self_close',
  safe: 'monthRules.card_self_safe',
};
/**
 * The most rules the card names; the line above them still gives the full number.
 */
const CHIPS = 3;

/**
 * Amber is labelled with the 'close' text, though people with a warning are counted under it too.
 */
export const tallyLabelsOf = ({ t }: ViewContext) => ({
  red: t('monthRules.status_deduct'),
  amber: t('monthRules.status_close'),
  green: t('monthRules.status_safe'),
});

/** What this month will cost, in a card: one's own, or how many others are at risk. */
export function monthCardVM(ctx: ViewContext, rules: MonthRules | null) {
  if (!rules || monthRulesHidden(rules)) return null;
  const { t } = ctx;
  const { scope, people, updatedAt } = rules;
  // Spread into both results, so the two kinds of card carry the same fields and can be drawn
  // without asking which one it is.
  const labels = { tallyLabels: tallyLabelsOf(ctx), ownMonth: t('monthRules.own_month') };
  // `final` is fixed to false, so the status on the card is worded as for a running month.
  const mine = rules.me && personVM(ctx, rules.me, { final: false });
  const status = mine && { tone: mine.tone, label: mine.statusLabel };
  // Having a record isn't enough: a leader with people listed goes on to the tally, and their own
  // status moves to `me`.
  if (mine && people.length === 0) {
    const title = t('monthRules.card_title_self');
    const line = t(OWN_LINES[mine.status], { rules: rulesText(ctx, mine.appliedCount) });
    return {
      own: true,
      title,
      pill: status,
      line,
      chips: mine.applied.slice(0, CHIPS).map(({ key, tone, chip }) => ({ key, tone, text: chip })),
      tally: null,
      ...labels,
      me: null,
      link: t('monthRules.link_details'),
      a11y: joinA11y(title, mine.statusLabel, line),
    };
  }
  // The viewer's own record is not in `people`, so it isn't part of these numbers unless the list
  // itself holds it.
  const tally = tallyOf(people);
  const isWide = scope === 'everyone';
  const title = t(isWide ? 'monthRules.card_title_all' : 'monthRules.card_title_team');
  return {
    own: false,
    title,
    pill: null,
    line: updatedAt ? updatedText(ctx, updatedAt, 'monthRules.updated_short') : '',
    chips: [],
    tally,
    ...labels,
    me: status,
    link: t(isWide ? 'monthRules.link_all' : 'monthRules.link_team'),
    a11y: joinA11y(
      title,
      ...(['red', 'amber', 'green'] as const).map((tone) => `${labels.tallyLabels[tone]} ${tally[tone]}`),
    ),
  };
}

export type MonthCardView = NonNullable<ReturnType<typeof monthCardVM>>;
