export const en = {
  'tsg.title': 'Suggested targets',
  'tsg.growth': 'Growth',
  'tsg.growth_invalid': 'From -50 to 200',
  'tsg.apply_growth': 'Work it out with {{growth}}',
  'tsg.current': 'Target now {{pieces}}',
  'tsg.no_current': 'No target now',
  'tsg.best_months': 'Best months: {{months}}',
  'tsg.no_history': 'Nothing sold in these months',
  'tsg.basis_own_history': 'From their own best months',
  'tsg.basis_team_average': "From the team's average",
  'tsg.basis_floor_split': 'Shared out to reach the minimum',
  'tsg.scaled_to_floor': 'Raised to the minimum',
  'tsg.below_floor': 'Below the minimum',
  'tsg.reset': 'Back to the suggestion',
  'tsg.status_waiting': 'Not sent yet',
  'tsg.status_saving': 'Saving',
  'tsg.status_saved': 'Saved',
  'tsg.status_below_floor': 'Not saved: below the minimum',
  'tsg.status_invalid': 'Not saved: a figure is not accepted',
  'tsg.status_denied': 'Not saved: not in your team',
  'tsg.status_error': 'Not confirmed. Save again',
  'tsg.needs_a_connection': 'No internet, not confirmed. Save again',
  'tsg.finished': 'Finished saving',
  'tsg.progress': 'Saved {{saved}} of {{total}}',
  'tsg.nothing_to_save': 'Nothing to save',
  'tsg.save_people_one': 'Save for {{count}} representative',
  'tsg.save_people_other': 'Save for {{count}} representatives',
  'tsg.below_people_one': '{{count}} representative is below the minimum',
  'tsg.below_people_other': '{{count}} representatives are below the minimum',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    targetSuggestions: typeof en;
  }
}
