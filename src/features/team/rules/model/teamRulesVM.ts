import { isolate } from '@/core/format/bidi';
import { dateRange } from '@/core/format/days';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';

import { personVM } from '../../kit/personVM';
import type { RulesSettings } from '../data/parseTeamRules';
import { addableMembers, dirty, NOTICE_ROLES, patchOf, type RulesDraft, type RulesSection } from '../data/rulesDraft';

/** Null is no limit. */
const MAX_OFF_CHOICES: readonly (number | null)[] = [null, 1, 2, 3, 5];
const MODES = ['country_manager', 'direct_manager', 'person'] as const;
export const NOTICE_KEYS = {
  supervisor: 'team_rules.notice_supervisors',
  team_leader: 'team_rules.notice_team_leaders',
  country_manager: 'team_rules.notice_country_manager',
} as const;

export const dayText = ({ t }: ViewContext, day: string): string => dateRange(t, day);

function designVM(ctx: ViewContext, settings: RulesSettings, draft: RulesDraft) {
  const { t, lang } = ctx;
  const { brands, pool_share_pct: share } = settings.design;
  const on = draft.designApproval;
  return {
    pool: share === null ? null : t('team_rules.design_pool', { pct: String(Math.round(share * 10) / 10) }),
    approval: {
      label: t('team_rules.design_approval'),
      on,
      hint: t(`team_rules.design_approval_${on ? 'on' : 'off'}`),
    },
    rows: draft.design.map(({ person, brand_ids: ids }) => ({
      person: personVM(ctx, person),
      brands: brands.map(({ id, name }) => ({ value: id, label: run(name, lang), selected: ids.includes(id) })),
      needsBrand: ids.length === 0,
    })),
    none: draft.design.length === 0 ? t('team_rules.design_none') : null,
    noBrands: brands.length === 0 ? t('team_rules.design_no_brands') : null,
    canAdd: brands.length > 0 && addableMembers(settings, draft).length > 0,
  };
}

function blockedVM(ctx: ViewContext, { blocked, maxOff }: RulesDraft) {
  const { t } = ctx;
  return {
    days: blocked.map((day) => ({ day, label: dayText(ctx, day) })),
    none: blocked.length === 0 ? t('team_rules.blocked_none') : null,
    maxTitle: t('team_rules.max_title'),
    max: [...new Set([...MAX_OFF_CHOICES, maxOff])].map((most) => ({
      value: String(most ?? 'off'),
      label: most === null ? t('team_rules.max_off') : String(most),
      selected: most === maxOff,
    })),
  };
}

export function teamRulesVM(ctx: ViewContext, settings: RulesSettings, draft: RulesDraft) {
  const { t } = ctx;
  const section = <Fields extends object>(key: RulesSection, fields: Fields) => ({
    ...fields,
    key,
    title: t(`team_rules.${key}_title`),
    explain: t(`team_rules.${key}_explain`),
    dirty: dirty(settings, draft, key),
    save: patchOf(settings, draft, key) !== null,
  });
  return {
    short: section('short', {
      rows: draft.short.map(({ team_label: team, mode, person }) => ({
        team,
        teamLabel: isolate(team),
        modes: MODES.map((value) => ({ value, label: t(`team_rules.mode_${value}`), selected: value === mode })),
        person: mode === 'person' && person ? personVM(ctx, person) : null,
        pickPerson: mode === 'person',
      })),
    }),
    standin: section('standin', {
      ...draft.standin,
      person: draft.standin.person && personVM(ctx, draft.standin.person),
      active: settings.standin?.active_today ? t('team_rules.active_now') : null,
      canRemove: settings.standin !== null,
    }),
    notices: section('notices', {
      rows: NOTICE_ROLES.map((key) => ({
        key,
        label: t(key === 'country_manager' ? 'team_rules.notice_you' : NOTICE_KEYS[key]),
        on: draft.notices[key],
      })),
    }),
    blocked: section('blocked', blockedVM(ctx, draft)),
    design: section('design', designVM(ctx, settings, draft)),
    hrNote: t('team_rules.hr_note'),
  };
}

export type TeamRulesVM = ReturnType<typeof teamRulesVM>;
