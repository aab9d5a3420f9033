import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  'founders.inbox_task_assigned': 'مهمة جديدة من {{name}}',
  'founders.inbox_task_assigned_no_name': 'عندك مهمة جديدة',
  'founders.inbox_task_meta': '{{title}}، لغاية {{date}}',
};
