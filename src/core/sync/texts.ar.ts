import type { Texts } from '@/core/lang/i18n';

/** How the phone stands with the servers, and how old the data in view is. */
export const ar: Texts = {
  'sync.offline': 'بدون إنترنت',

  'today.offline_actions_will_send_zero': 'أنت بدون إنترنت، وشغلك محفوظ',
  'today.offline_actions_will_send_one': 'بدون إنترنت. إجراء واحد ينتظر رجوع الشبكة',
  'today.offline_actions_will_send_two': 'بدون إنترنت. إجراءين ينتظرون رجوع الشبكة',
  'today.offline_actions_will_send_few': 'بدون إنترنت. {{count}} إجراءات تنتظر رجوع الشبكة',
  'today.offline_actions_will_send_many': 'بدون إنترنت. {{count}} إجراءً ينتظر رجوع الشبكة',
  'today.offline_actions_will_send_other': 'بدون إنترنت. {{count}} إجراء ينتظر رجوع الشبكة',
  'today.actions_need_attention_zero': 'ماكو شي يحتاج انتباهك',
  'today.actions_need_attention_one': 'إجراء واحد يحتاج انتباهك',
  'today.actions_need_attention_two': 'إجراءين يحتاجون انتباهك',
  'today.actions_need_attention_few': '{{count}} إجراءات تحتاج انتباهك',
  'today.actions_need_attention_many': '{{count}} إجراءً يحتاج انتباهك',
  'today.actions_need_attention_other': '{{count}} إجراء يحتاج انتباهك',
  'today.sending_n1_of_n2': 'نرسل {{n1}} من {{n2}}',
  'today.documents_and_payslips_on_wi_fi': 'المستندات وقسائم الراتب تنزل من تتصل بالواي فاي',
  'login.preparing_your_offline_library': 'نحضّر ملفاتك حتى تفتحها بدون إنترنت',
  'me.your_phone_is_low_on_space': 'مساحة تلفونك قليلة',
  'today.free_up_space': 'وفّر مساحة',

  'today.getting_your_essentials_first_then_saving': 'نجيب الأهم أولاً، وبعدها نحفظ الباقي على تلفونك',
  'today.getting_ready_for_offline': 'نجهّز شغلك حتى بدون إنترنت',
  'today.your_profile_and_balances': 'ملفك وأرصدتك',
  'today.requests_and_inbox': 'الطلبات والوارد',
  'today.documents_and_payslips': 'المستندات وقسائم الراتب',

  'today.couldnt_refresh_showing_n1': 'ما تحدّثت البيانات. هذه من الساعة {{n1}}',
  'today.couldnt_refresh_showing_date': 'ما تحدّثت البيانات. هذه من {{day}} {{month}}',
  'today.retry': 'حاول مرة ثانية',
  'common.updated_today_at_n1': 'آخر تحديث اليوم {{time}}',
  'common.updated_yesterday_at_time': 'آخر تحديث أمس {{time}}',
  'common.updated_date_at_time': 'آخر تحديث {{day}} {{month}}، {{time}}',
};
