/*
 * Holds the Arabic wording of the team targets area under the same key stems as the English texts.
 * Counted phrases carry six plural forms, since Arabic separates zero, one, two, few, many and
 * other. The forms for zero, one and two representatives spell the amount out and leave {{count}}
 * unused.
 */
import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  'team_targets.hub_overview': 'الأهداف حسب البراند',
  'team_targets.reps_count_few': '{{count}} مندوبين',
  'team_targets.reps_count_many': '{{count}} مندوب',
  'team_targets.reps_count_one': 'مندوب واحد',
  'team_targets.reps_count_other': '{{count}} مندوب',
  'team_targets.reps_count_two': 'مندوبين اثنين',
  'team_targets.reps_count_zero': 'ماكو مندوبين',
  'team_targets.set_manually_of_few': '{{set}} من {{count}} محددة',
  'team_targets.set_manually_of_many': '{{set}} من {{count}} محددة',
  'team_targets.set_manually_of_one': '{{set}} من {{count}} محددة',
  'team_targets.set_manually_of_other': '{{set}} من {{count}} محددة',
  'team_targets.set_manually_of_two': '{{set}} من {{count}} محددة',
  'team_targets.set_manually_of_zero': '{{set}} من {{count}} محددة',
  'team_targets.team_of': 'فريق {{name}}',
  'team_targets.team_leaders': 'قادة الفرق',
  'team_targets.no_team_leader': 'بدون قائد فريق',
  'team_targets.no_supervisor': 'بدون مشرف',
  'team_targets.supervisors': 'المشرفين',
};
