import { isolate } from '@/core/format/bidi';
import { dateRange } from '@/core/format/days';
import { joined, joinNames } from '@/core/format/joined';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';

import type { ManagerRules } from '../data/parseTeamRules';
import { NOTICE_ROLES, sortedSet } from '../data/rulesDraft';
import { itemWords } from './brandDaysVM';
import { dayText, NOTICE_KEYS } from './teamRulesVM';

/** One country manager's rules as labels and values. A rule that is not set is left out. */
export function readOnlyVM(ctx: ViewContext, rules: ManagerRules, index: number) {
  const { t, lang } = ctx;
  const { country_manager: manager, standin, design } = rules;
  const list = (texts: readonly string[]) => joinNames(texts, lang);
  const pairs: (readonly [label: string | null, value: string | null])[] = [
    ...rules.teams.map(({ team_label: team, short_leave: { mode, person } }) => {
      const named = mode === 'person' && person ? `: ${run(person.name, lang)}` : '';
      return [joined(t('team_rules.short_title'), isolate(team)), t(`team_rules.mode_${mode}`) + named] as const;
    }),
    [
      t('team_rules.standin_title'),
      standin && joined(run(standin.person.name, lang), dateRange(t, standin.from, standin.to)),
    ],
    [
      t('team_rules.notices_title'),
      list(NOTICE_ROLES.filter((role) => rules.notices[role]).map((role) => t(NOTICE_KEYS[role]))),
    ],
    [t('team_rules.blocked_title'), list(sortedSet(rules.blocked_days).map((day) => dayText(ctx, day)))],
    [t('team_rules.max_title'), String(rules.max_off_per_day ?? '')],
    ...design.people.map(({ person, brand_ids: ids }) => {
      const brands = design.brands.filter(({ id }) => ids.includes(id)).map(({ name }) => run(name, lang));
      return [joined(t('team_rules.design_title'), run(person.name, lang)), list(brands)] as const;
    }),
    [
      t('team_rules.brand_title'),
      rules.brand_days_off.items.map((item) => t('team_rules.brand_readonly_line', itemWords(ctx, item))).join('\n'),
    ],
  ];
  return {
    key: manager?.id ?? String(index),
    heading: run(manager?.name, lang),
    // two people of one name have the same label
    pairs: pairs.flatMap(([label, value], key) => (label && value ? { key, label, value } : [])),
  };
}
