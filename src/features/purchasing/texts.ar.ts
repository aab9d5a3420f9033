import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  'po.me_alerts': 'تنبيهات أوامر الشراء',
  'po.me_alerts_meta': 'من يحتاجك أمر شراء أو إجازة استيراد',
  'po.me_work_card': 'بطاقة عملي',
};
