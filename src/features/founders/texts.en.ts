export const en = {
  'founders.inbox_task_assigned': '{{name}} gave you a task',
  'founders.inbox_task_assigned_no_name': 'You have a new task',
  'founders.inbox_task_meta': '{{title}}, due {{date}}',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    founders: typeof en;
  }
}
