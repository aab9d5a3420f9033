export const en = {
  'events.compliance_title': 'Activity reports',

  'events.push_published_title': 'New doctor event',
  'events.push_reminder_title': 'Event reminder',
  'events.push_full_title': 'The event is full',
  'events.push_full_body': '{{title}}: no places left',
  'events.push_activity_due_title': 'Your activity report for {{month}} is due',
  'events.push_activity_due_body_post': 'Write down the activities of {{month}} and send them',
  'events.push_activity_approved_title': 'Your activity report was approved',
  'events.push_activity_rejected_title': 'Your activity report was declined',
  'events.reject_reason_line': 'Reason: {{reason}}',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    events: typeof en;
  }
}
