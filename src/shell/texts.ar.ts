import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  'update_gate.version': 'النسخة {{version}}',
  'update_gate.title': 'لازم تحدّث تارفو',
  'update_gate.body': 'هاي النسخة صارت قديمة وما تشتغل بعد. نزّل الجديدة وكمّل شغلك.',
  'update_gate.cta': 'نزّل النسخة الجديدة',
  'update_gate.fine': 'كل شي أرسلته أو حفظته يبقى وما يضيع',
  'update_gate.restart_title': 'وصل تحديث لتارفو',
  'update_gate.restart_body': 'يحتاج يشتغل من جديد، وما ياخذ غير ثواني.',
  'update_gate.restart_cta': 'شغّله من جديد',
  'update_gate.restart_later': 'بعدين',
};
