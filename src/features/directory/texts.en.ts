export const en = {
  'card.employee_no': 'Employee no.',
  'card.my_digital_card': 'My card',

  // how long ago
  'card.close': 'Close',
  'card.ago_minutes_one': '{{count}} minute ago',
  'card.ago_minutes_other': '{{count}} minutes ago',
  'card.ago_hours_one': '{{count}} hour ago',
  'card.ago_hours_other': '{{count}} hours ago',
  'card.ago_days_one': '{{count}} day ago',
  'card.ago_days_other': '{{count}} days ago',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    directory: typeof en;
  }
}
