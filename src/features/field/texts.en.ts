import type { Texts } from '@/core/lang/i18n';

export const en: Texts = {
  'common.my_day': 'My day',
  'field.visit_to_explain': 'A visit needs an explanation',
  'field.no_visits_to_explain': 'All your visits are fine',
};
