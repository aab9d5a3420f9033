import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  'design.date_long': '{{weekday}} {{day}} {{month}}',
  'design.date_short': '{{weekday}} {{day}} {{month}}',
  'design.date_time': '{{weekday}} {{day}} {{month}}، {{time}}',
  'design.day_month': '{{day}} {{month}}',
  'design.today_at': 'اليوم {{time}}',
  'design.updated_today_at': 'آخر تحديث اليوم {{time}}',
  'design.fix': 'صحّح الطلب',
};
