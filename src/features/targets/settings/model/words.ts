/*
 * Ties the values a team setting can take to translation keys and pill tones, so that sheets and
 * pills use the same words for them. The tables hold keys, not text: pillOf looks the text up
 * through ctx.t when a chip is built, and switchWord turns a boolean into one of the two
 * permission words. The `satisfies` clauses make the compiler refuse a table that lacks a member
 * of its union.
 */
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

import type { TargetChip } from '../../kit/TargetPill';
import type { AchievementMode, AchievementSource, Level, SwitchKey, TargetMode } from '../data/teamSettings';

export const LEVELS = {
  supervisor: 'team_targets.supervisors',
  team_leader: 'team_targets.team_leaders',
  rep: 'team_targets.reps',
} as const satisfies Record<Level, TextKey>;

export const SWITCHES = {
  targets_edit: { title: 'team_settings.targets_edit', note: 'team_settings.targets_edit_note' },
} as const satisfies Record<SwitchKey, Record<'title' | 'note', TextKey>>;

interface Word {
  readonly label: TextKey;
  /**
   * Absent for `none`, for both achievement modes and for the two permission words, so whoever
   * reads it must expect undefined.
   */
  readonly desc?: TextKey;
  readonly tone: TargetChip['tone'];
}

/** Every value that can be chosen, as the sheets and the pills name it. */
export const WORDS = {
  target_mode: {
    individual: { label: 'team_targets.mode_individual', desc: 'team_settings.individual_note', tone: 'set' },
    team_sum: { label: 'team_targets.mode_sum', desc: 'team_settings.team_sum_note', tone: 'auto' },
    none: { label: 'team_targets.mode_none', tone: 'none' },
  },
  achievement_mode: {
    own: { label: 'team_settings.own_sales', tone: 'set' },
    team: { label: 'team_settings.team_sales', tone: 'auto' },
  },
  achievement_source: {
    own: { label: 'team_settings.own_orders', desc: 'team_settings.own_orders_note', tone: 'auto' },
    alpha_province: { label: 'team_settings.alpha', desc: 'team_settings.alpha_note', tone: 'set' },
  },
  allowed: { label: 'team_settings.allowed', tone: 'ok' },
  not_allowed: { label: 'team_settings.not_allowed', tone: 'no' },
} as const satisfies {
  target_mode: Record<TargetMode, Word>;
  achievement_mode: Record<AchievementMode, Word>;
  achievement_source: Record<AchievementSource, Word>;
  allowed: Word;
  not_allowed: Word;
};

/**
 * The desc stays behind: only the translated label and the tone reach the chip.
 */
export const pillOf = (ctx: ViewContext, { label, tone }: Word): TargetChip => ({ text: ctx.t(label), tone });
export const switchWord = (on: boolean): Word => (on ? WORDS.allowed : WORDS.not_allowed);
