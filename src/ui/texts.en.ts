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

  // a page for which the phone has nothing yet
  'today.couldnt_reach_tarvo': "Couldn't reach Tarvo",
  'today.check_your_connection_and_try_again': 'Check your connection and try again',
  'today.try_again': 'Try again',

  // data that is shown while the phone is offline
  'sales.youre_offline_showing_the_last_update': "You're offline. This is the last update you have",

  // how long ago
  'card.close': 'Close',
  'card.ago_minutes_one': '{{count}} minute ago',
  'card.ago_minutes_other': '{{count}} minutes ago',
  'card.ago_hours_one': '{{count}} hour ago',
  'card.ago_hours_other': '{{count}} hours ago',
  'card.ago_days_one': '{{count}} day ago',
  'card.ago_days_other': '{{count}} days ago',

  // the pages of collections
  'collect.err_offline': "You're offline, and this page is not on your phone",
  'collect.err_generic': "This page didn't open. Try again in a moment",
  'collect.try_again': 'Try again',
  'collect.iqd_value': 'IQD {{amount}}',
  'collect.updated_now': 'Updated just now',
  'collect.updated_ago': 'Updated {{ago}}',
  'collect.sold_by': 'Sold by {{driver}}',
  'collect.rep_in_time': 'In time',
  'collect.rep_pill_extended': 'Extended to {{date}}',
  'collect.rep_pill_handles': 'With the collection manager',
  'collect.rep_pill_stop': 'Supply stopped',
  'collect.rep_pill_reported': 'Reported {{date}}',
  'collect.rets_title': 'Returns',
  'collect.rets_waiting': 'Returns waiting for you: {{n}}',
  'collect.rets_mine_waiting': 'Your returns awaiting approval: {{n}}',
  'collect.reps_title': 'Payment reports',
  'collect.reps_waiting': 'Reports waiting for you: {{n}}',
  'collect.reps_mine_open': 'Your open reports: {{n}}',
  'collect.disc_list_title': 'Discount requests',
  'collect.disc_card_waiting': 'Discounts waiting for you: {{n}}',
  'collect.disc_card_mine': 'Your discounts awaiting approval: {{n}}',
};
