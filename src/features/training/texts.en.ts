/**
 * Holds the English wording of the training settings, title and push messages, and adds its keys
 * to the app's text catalogue as a type. Names in double braces are places for values, and the
 * Arabic list uses the same ones.
 */
export const en = {
  'training.setting_show_on_board': 'Show me on the team board',
  'training.setting_streak_reminder': 'Remind me to keep my streak',
  'training.title': 'Training',

  'training.push_assigned_title': 'You have a new course',
  'training.push_assigned_body': '{{course}} from {{from}}, to finish by {{date}}',
  'training.push_assigned_body_hr': '{{course}}, to finish by {{date}}',
  'training.push_due_title': '{{course}}: {{days}} days to go',
  'training.push_due_body': 'Lessons to go: {{lessons}}',
  'training.push_overdue_title': '{{course}} is overdue',
  'training.push_overdue_body': 'Lessons to go: {{lessons}}',
  'training.push_team_overdue_title': '{{course}}: late in your team {{people}}',
  'training.push_team_overdue_body': 'Remind them to finish it',
  'training.push_streak_title': 'Keep it up',
  'training.push_streak_body': 'One short lesson today keeps your streak',
  'training.push_nudge_title': 'Go on with your course',
  'training.push_nudge_body': '{{course}}: takes {{minutes}} min',
};

/**
 * Interfaces of the same name merge, so this adds the `training` entry beside what the catalogue
 * already has. `typeof en` takes the keys from the list above, so a new text needs no second
 * declaration.
 */
declare module '@/core/lang/i18n' {
  interface Catalogue {
    training: typeof en;
  }
}
