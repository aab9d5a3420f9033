import type { Texts } from '@/core/lang/i18n';

/** Texts that the shared components and several areas use. */
export const ar: Texts = {
  'common.tarvo_logo': 'شعار تارفو',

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

  // text field and task frame
  'common.cancel': 'إلغاء',
  'common.back': 'رجوع',
  'login.show_password': 'إظهار كلمة المرور',

  // the places of the app, and what notifications are sorted by
  'common.today': 'اليوم',
  'common.services': 'الخدمات',
  'common.inbox': 'الوارد',
  'common.me': 'أنا',
  'common.payroll': 'الرواتب',
  'common.company_news': 'أخبار الشركة',
  'common.doctor_events': 'فعاليات الأطباء',
  'common.roundtables_and_launches': 'الندوات وإطلاق المنتجات',

  // where a photo comes from
  'services.add_photos': 'إضافة صور',
  'services.take_a_photo': 'التقط صورة',
  'services.choose_a_photo': 'اختر صورة من الهاتف',
};
