import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  'insights.entry_meta_few': '{{count}} ملاحظات',
  'insights.entry_meta_many': '{{count}} ملاحظة',
  'insights.entry_meta_one': 'ملاحظة واحدة',
  'insights.entry_meta_other': '{{count}} ملاحظة',
  'insights.entry_meta_two': 'ملاحظتين',
  'insights.entry_meta_zero': 'ماكو ملاحظات',
  'insights.entry_title': 'قراءة شهر {{month}}',
  'insights.yoy_pill': '{{delta}} مقابل {{month}} {{year}}',
  'reports.team': 'الفريق',
  'reports.teamSub': 'الأعضاء ونشاطهم وأداؤهم',
};
