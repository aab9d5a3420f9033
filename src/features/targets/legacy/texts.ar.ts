import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  'targets.remaining': 'باقي للهدف: {{amount}} د.ع',
  'targets.sold': 'انباع هذا الشهر',
  'targets.target': 'الهدف',
  'targets.visitsEyebrow': 'هدف الزيارات',
  'targets.ofN': 'من {{n}}',
  'targets.doctors': 'أطباء',
  'targets.pharmacies': 'صيدليات',
  'targets.visitsLeft': 'باقي {{n}} من زيارات هذا الشهر',
  'targets.noVisitsTarget': 'ماكو هدف زيارات لهذا الشهر لحد هسه. الإدارة تحدده من لوحة التحكم.',
  'targets.loadError': 'ما كدرنا نحمّل أهدافك. اسحب للأسفل حتى تجرّب مرة ثانية.',
};
