export const en = {
  'kpi.all_flags_one': 'All flags, {{count}}',
  'kpi.all_flags_other': 'All flags, {{count}}',
  'kpi.flagged_visits_month_one': '1 flagged visit this month',
  'kpi.flagged_visits_month_other': '{{count}} flagged visits this month',
  'kpi.flags_on_visits_month_one': '1 flag on your visits this month',
  'kpi.flags_on_visits_month_other': '{{count}} flags on your visits this month',
  'kpi.info_only': 'For information only',
  'kpi.n_reps_one': '1 representative',
  'kpi.n_reps_other': '{{count}} representatives',
  'kpi.no_target_yet': 'No target yet',
  'kpi.out_of_100': 'out of 100',
  'kpi.pcs_to_day': 'In pieces, up to {{day}} {{month}}',
  'kpi.team_flags': "Flags on the team's visits",
  'kpi.team_sales_in_month': 'Team sales in {{month}}',
  'kpi.team_scores': 'Team scores',
  'kpi.this_month': 'This month',
  'kpi.title': 'My score',
  'kpi.whole_team_one': 'The whole team, {{count}}',
  'kpi.whole_team_other': 'The whole team, {{count}}',
  'team_targets.reps_count_one': '1 representative',
  'team_targets.reps_count_other': '{{count}} representatives',
  'team_targets.set_manually_of_one': '{{set}} of {{count}} set',
  'team_targets.set_manually_of_other': '{{set}} of {{count}} set',
  'team_targets.team_of': "{{name}}'s team",
  'team_targets.team_leaders': 'Team leaders',
  'team_targets.no_team_leader': 'Without a team leader',
  'team_targets.no_supervisor': 'Without a supervisor',
  'team_targets.supervisors': 'Supervisors',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    targets: typeof en;
  }
}
