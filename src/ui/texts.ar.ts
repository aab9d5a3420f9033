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

  // a page for which the phone has nothing yet
  'today.couldnt_reach_tarvo': 'ما وصلنا لتارفو',
  'today.check_your_connection_and_try_again': 'تأكد من الإنترنت وحاول مرة ثانية',
  'today.try_again': 'حاول مرة ثانية',

  // data that is shown while the phone is offline
  'sales.youre_offline_showing_the_last_update': 'ما عندك إنترنت. هذا آخر تحديث وصلك',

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

  // the pages of collections
  'collect.err_offline': 'ما عندك إنترنت، وهذه الصفحة ما محفوظة بالهاتف',
  'collect.err_generic': 'ما انفتحت الصفحة. حاول بعد قليل',
  'collect.try_again': 'حاول مرة ثانية',
  'collect.iqd_value': '{{amount}} د.ع',
  'collect.updated_now': 'تحدّثت الآن',
  'collect.updated_ago': 'تحدّثت {{ago}}',
  'collect.sold_by': 'البائع: {{driver}}',
  'collect.rep_in_time': 'وصل قبل الموعد',
  'collect.rep_pill_extended': 'تمدّد إلى {{date}}',
  'collect.rep_pill_handles': 'عند مدير التحصيل',
  'collect.rep_pill_stop': 'توقّف التجهيز',
  'collect.rep_pill_reported': 'بُلّغ عنها {{date}}',
  'collect.rets_title': 'المرتجعات',
  'collect.rets_waiting': 'مرتجعات بانتظار قرارك: {{n}}',
  'collect.rets_mine_waiting': 'مرتجعاتك قيد الموافقة: {{n}}',
  'collect.reps_title': 'بلاغات الدفع',
  'collect.reps_waiting': 'بلاغات بانتظار قرارك: {{n}}',
  'collect.reps_mine_open': 'بلاغاتك المفتوحة: {{n}}',
  'collect.disc_list_title': 'طلبات الخصم',
  'collect.disc_card_waiting': 'خصومات بانتظار قرارك: {{n}}',
  'collect.disc_card_mine': 'خصوماتك قيد الموافقة: {{n}}',
};
