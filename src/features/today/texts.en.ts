import type { Texts } from '@/core/lang/i18n';

export const en: Texts = {
  'today.date_line': '{{weekday}}, {{day}} {{month}}',
  'today.good_morning_name': 'Good morning, {{name}}',
  'today.good_afternoon_name': 'Good afternoon, {{name}}',
  'today.good_evening_name': 'Good evening, {{name}}',

  'today.app_update_title': 'There is a new Tarvo',
  'today.app_update_body': 'Install it over the old one. Your work stays as it is.',
  'today.app_update_download': 'Get the new version',
  'today.app_update_later': 'Later',
};
