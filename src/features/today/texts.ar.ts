import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  'today.date_line': '{{weekday}}، {{day}} {{month}}',
  'today.good_morning_name': 'صباح الخير، {{name}}',
  'today.good_afternoon_name': 'نهارك سعيد، {{name}}',
  'today.good_evening_name': 'مساء الخير، {{name}}',

  'today.app_update_title': 'اكو نسخة جديدة من تارفو',
  'today.app_update_body': 'نزّلها وثبّتها فوق القديمة، وشغلك يبقى مثل ما هو.',
  'today.app_update_download': 'نزّل النسخة الجديدة',
  'today.app_update_later': 'بعدين',
};
