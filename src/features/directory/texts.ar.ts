import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  'card.employee_no': 'الرقم الوظيفي',
  'card.my_digital_card': 'بطاقتي الرقمية',

  // how long ago
  'card.close': 'إغلاق',
  'card.ago_minutes_zero': 'قبل لحظات',
  'card.ago_minutes_one': 'قبل دقيقة',
  'card.ago_minutes_two': 'قبل دقيقتين',
  'card.ago_minutes_few': 'قبل {{count}} دقائق',
  'card.ago_minutes_many': 'قبل {{count}} دقيقة',
  'card.ago_minutes_other': 'قبل {{count}} دقيقة',
  'card.ago_hours_zero': 'قبل {{count}} ساعة',
  'card.ago_hours_one': 'قبل ساعة',
  'card.ago_hours_two': 'قبل ساعتين',
  'card.ago_hours_few': 'قبل {{count}} ساعات',
  'card.ago_hours_many': 'قبل {{count}} ساعة',
  'card.ago_hours_other': 'قبل {{count}} ساعة',
  'card.ago_days_zero': 'قبل {{count}} يوم',
  'card.ago_days_one': 'قبل يوم',
  'card.ago_days_two': 'قبل يومين',
  'card.ago_days_few': 'قبل {{count}} أيام',
  'card.ago_days_many': 'قبل {{count}} يوماً',
  'card.ago_days_other': 'قبل {{count}} يوم',
};
