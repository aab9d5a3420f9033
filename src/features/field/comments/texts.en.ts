export const en = {
  'field.visitcomments_title': 'Comments on the visit',
  'field.visitcomments_load_failed': "The comments didn't load",
  'field.visitcomments_retry': 'Try again',
  'field.visitcomments_gone': 'These comments are not available',
  'field.visitcomments_empty_title': 'No comments yet',
  'field.visitcomments_who_sees': 'The representative and their managers see the comments.',
  'field.visitcomments_the_rep': 'the representative',
  'field.visitcomments_placeholder': 'Write a comment',
  'field.visitcomments_send': 'Send',
  'field.visitcomments_sending': 'Sending…',

  'field.mymark_title': 'Your mark. Only you see it.',
  'field.mymark_note': 'A note for yourself (optional)',
  'field.mymark_remind': 'Remind me',
  'field.mymark_remind_in_0': 'No reminder',
  'field.mymark_remind_in_1': 'Tomorrow',
  'field.mymark_remind_in_3': 'In 3 days',
  'field.mymark_remind_in_7': 'In a week',
  'field.mymark_remind_on_n1': 'Reminder on {{n1}}',
  'field.mymark_save': 'Save the mark',
  'field.mymark_saving': 'Saving…',
  'field.mymark_saved': 'Saved',
  'field.mymark_edit': 'Change',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    fieldComments: typeof en;
  }
}
