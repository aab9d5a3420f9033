import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  'common.my_day': 'يومي',
  'field.visit_to_explain': 'زيارة تحتاج توضيح',
  'field.no_visits_to_explain': 'كل زياراتك تمام',
};
