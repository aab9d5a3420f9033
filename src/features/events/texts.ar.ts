import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  'events.compliance_title': 'تقارير النشاطات',

  'events.push_published_title': 'فعالية أطباء جديدة',
  'events.push_reminder_title': 'تذكير بفعالية',
  'events.push_full_title': 'اكتمل العدد',
  'events.push_full_body': '{{title}}: ما بقى مكان',
  'events.push_activity_due_title': 'تقرير نشاطات {{month}} مطلوب منك',
  'events.push_activity_due_body_post': 'اكتب نشاطات {{month}} وأرسلها',
  'events.push_activity_approved_title': 'تمت الموافقة على تقرير نشاطك',
  'events.push_activity_rejected_title': 'تقرير نشاطك انرفض',
  'events.reject_reason_line': 'السبب: {{reason}}',
};
