import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  // lists, choices and forms
  'shared.step_done': '{{label}}: تمّ',
  'shared.step_now': '{{label}}: هسه',
  'shared.step_next': '{{label}}: لاحقاً',
  'shared.field_invalid': 'يحتاج تصحيح',
  'shared.not_found_title': 'ما لكيناه',
  'shared.not_found_body': 'يمكن انحذف، أو الرابط قديم.',
  'shared.list_separator': '، ',
  'shared.date_today': '{{day}}، اليوم',
  'shared.date_whole_year': 'يعرض أشهر السنة',
  'shared.date_previous_month': 'الشهر السابق',
  'shared.date_next_month': 'الشهر التالي',
  'shared.date_previous_year': 'السنة السابقة',
  'shared.date_next_year': 'السنة التالية',
};
