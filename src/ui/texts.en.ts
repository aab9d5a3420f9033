import type { Texts } from '@/core/lang/i18n';

export const en: Texts = {
  'common.tarvo_logo': 'Tarvo logo',

  // lists, choices and forms
  'shared.step_done': '{{label}}: done',
  'shared.step_now': '{{label}}: now',
  'shared.step_next': '{{label}}: next',
  'shared.list_separator': ', ',
  'shared.date_today': '{{day}}, today',
  'shared.date_whole_year': 'Shows the months of the year',
  'shared.date_previous_month': 'Previous month',
  'shared.date_next_month': 'Next month',
  'shared.date_previous_year': 'Previous year',
  'shared.date_next_year': 'Next year',

  // text field and task frame
  'common.cancel': 'Cancel',
  'common.back': 'Back',
  'login.show_password': 'Show password',

  // the places of the app, and what notifications are sorted by
  'common.today': 'Today',
  'common.services': 'Services',
  'common.inbox': 'Inbox',
  'common.me': 'Me',
  'common.payroll': 'Payroll',
  'common.company_news': 'Company news',
  'common.doctor_events': 'Doctor events',
  'common.roundtables_and_launches': 'Roundtables and launches',

  // where a photo comes from
  'services.add_photos': 'Add photos',
  'services.take_a_photo': 'Take a photo',
  'services.choose_a_photo': 'Choose a photo',
};
