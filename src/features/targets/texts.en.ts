/**
 * Holds the English wording of the team targets area, where counted phrases need just the forms
 * one and other.
 */
export const en = {
  'team_targets.hub_overview': 'Targets by brand',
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

/**
 * Merges these texts into the shared Catalogue; typeof keeps the declared keys in step with the
 * object.
 */
declare module '@/core/lang/i18n' {
  interface Catalogue {
    targets: typeof en;
  }
}
