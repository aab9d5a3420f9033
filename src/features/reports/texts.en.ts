export const en = {
  'insights.entry_meta_one': '1 insight',
  'insights.entry_meta_other': '{{count}} insights',
  'insights.entry_title': 'Insights for {{month}}',
  'insights.yoy_pill': '{{delta}} against {{month}} {{year}}',
  'reports.team': 'Team',
  'reports.teamSub': 'Roster, activity & performance',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    reports: typeof en;
  }
}
