export const en = {
  // lists, choices and forms
  'shared.step_done': '{{label}}: done',
  'shared.step_now': '{{label}}: now',
  'shared.step_next': '{{label}}: next',
  'shared.field_invalid': 'Needs correcting',
  'shared.not_found_title': "We couldn't find it",
  'shared.not_found_body': 'It may have been removed, or the link is old.',
  'shared.list_separator': ', ',
  'shared.date_today': '{{day}}, today',
  'shared.date_whole_year': 'Shows the months of the year',
  'shared.date_previous_month': 'Previous month',
  'shared.date_next_month': 'Next month',
  'shared.date_previous_year': 'Previous year',
  'shared.date_next_year': 'Next year',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    ui: typeof en;
  }
}
