export const en = {
  'design.date_long': '{{weekday}} {{day}} {{month}}',
  'design.date_short': '{{weekday}} {{day}} {{month}}',
  'design.date_time': '{{weekday}} {{day}} {{month}}, {{time}}',
  'design.day_month': '{{day}} {{month}}',
  'design.today_at': 'Today {{time}}',
  'design.updated_today_at': 'Updated today at {{time}}',
  'design.fix': 'Correct it',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    design: typeof en;
  }
}
