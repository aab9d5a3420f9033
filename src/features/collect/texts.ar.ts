import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  // the pages of collections
  'collect.err_offline': 'ما عندك إنترنت، وهذه الصفحة ما محفوظة بالتلفون',
  'collect.err_generic': 'ما انفتحت الصفحة. جرّب بعد شوية',
  'collect.try_again': 'جرّب مرة ثانية',
  'collect.iqd_value': '{{amount}} د.ع',
  'collect.updated_now': 'تحدّثت هسه',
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
