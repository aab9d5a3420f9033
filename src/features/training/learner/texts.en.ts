/**
 * Holds the learner's English texts, looked up by key, with values put in for the names in double
 * braces: done 3 and total 8 make "3 of 8 lessons". Some values have to arrive already worded,
 * since the text adds no unit: minutes in 'training.continue_meta' and xp in
 * 'training.xp_week_a11y'. In 'training.xp_goal' the word "points" is in the text, so xp and goal
 * there are bare numbers. 'training.n_units_one' and 'training.n_units_other' form a pair for one
 * and for several.
 */
export const en = {
  'training.explore': 'Explore',
  'training.tab_todo': 'To do',
  'training.this_week': 'This week',
  'training.xp_goal': '{{xp}} of {{goal}} points',
  'training.xp_week_a11y': 'This week: {{xp}}',
  'training.start_streak': 'One lesson today begins a new streak',
  'training.keep_it_going': 'One lesson today keeps your streak',
  'training.continue_kicker': 'Where you stopped',
  'training.continue': 'Continue',
  'training.continue_meta': '{{course}}, unit {{unit}}, lesson {{lesson}}, {{minutes}}',
  'training.assigned_to_you': 'Assigned to you',
  'training.from_due': '{{from}}, due {{date}}',
  'training.from_was_due': '{{from}}, was due {{date}}',
  'training.team_week': 'Your team this week',
  'training.board_note': 'Points begin anew every Saturday. You can hide your name under Me, Notifications.',
  'training.rank_a11y': 'Number {{rank}}: {{name}}, {{xp}}',
  'training.you': 'You',
  'training.your_badges': 'Your badges',

  'training.courses_empty': 'No courses here',
  'training.courses_empty_body': 'See what else there is under Explore',

  'training.n_units_one': '{{count}} unit',
  'training.n_units_other': '{{count}} units',
  'training.path_progress': '{{done}} of {{total}} lessons',
  'training.unit_n': 'Unit {{n}}',
  'training.unit_progress': '{{done}} of {{total}} lessons',
  'training.about_course': 'About this course',
  'training.what_you_learn': 'What you will learn',
  'training.lesson_meta_next': '{{minutes}}, {{xp}}',
  'training.lesson_result_due': 'Finished, the result is still to come',
  'training.lesson_updated': 'Changed since you took it',
  'training.start': 'Start',
  'training.locked_after_previous': 'Opens after the lesson before it',
  'training.replay_to_pass': 'Play these again to pass',
  'training.saved_to_documents': 'Goes to your documents',

  'training.cert_of_completion': 'Certificate of completion',
  'training.cert_saved': 'Your certificate is among your documents',
  'training.cert_date': 'Date',
  'training.cert_score': 'Score',
  'training.cert_no': 'Number',
  'training.save_pdf': 'Open the PDF',
};

/**
 * Merges the keys into the shared Catalogue interface and adds nothing at run time. As en is not
 * declared as const, its values are plain strings to the compiler: keys are known, but a renamed
 * placeholder is not noticed, and its callers have to be changed by hand.
 */
declare module '@/core/lang/i18n' {
  interface Catalogue {
    trainingLearner: typeof en;
  }
}
