import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  // lists, choices and forms
  'shared.step_done': '{{label}}: تمّ',
  'shared.step_now': '{{label}}: الآن',
  'shared.step_next': '{{label}}: لاحقاً',
  'shared.list_separator': '، ',
  'shared.date_today': '{{day}}، اليوم',
  'shared.date_whole_year': 'يعرض أشهر السنة',
  'shared.date_previous_month': 'الشهر السابق',
  'shared.date_next_month': 'الشهر التالي',
  'shared.date_previous_year': 'السنة السابقة',
  'shared.date_next_year': 'السنة التالية',
};
