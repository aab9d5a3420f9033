import { type Builders, itemText } from './notice';

/** Courses, and tasks of the owners. */
export const trainingNotices: Builders = {
  'training.assigned'({ words, day, say }) {
    const [course, from, date] = [words('course'), words('from'), day('date')];
    const key = from ? 'training.push_assigned_body' : 'training.push_assigned_body_hr';
    return itemText(
      'blue',
      'doc',
      course && date && say('training.push_assigned_title'),
      say(key, { course, from, date }),
    );
  },
  'training.due_soon'({ words, count, say }) {
    const [course, days, lessons] = [words('course'), count('days'), count('lessons')];
    const title = course && days !== null && say('training.push_due_title', { course, days });
    return itemText('amber', 'cal', title, lessons === null ? null : say('training.push_due_body', { lessons }));
  },
  'training.overdue'({ words, count, say }) {
    const [course, lessons] = [words('course'), count('lessons')];
    const title = course && say('training.push_overdue_title', { course });
    return itemText('red', 'alert', title, lessons === null ? null : say('training.push_overdue_body', { lessons }));
  },
  'training.team_overdue'({ words, count, say }) {
    const [course, people] = [words('course'), count('people')];
    const title = course && people !== null && say('training.push_team_overdue_title', { course, people });
    return itemText('red', 'alert', title, say('training.push_team_overdue_body'));
  },
  'training.streak': ({ say }) =>
    itemText('amber', 'sun', say('training.push_streak_title'), say('training.push_streak_body')),
  'training.nudge'({ words, count, say }) {
    const [course, minutes] = [words('course'), count('minutes')];
    const meta = course && minutes !== null ? say('training.push_nudge_body', { course, minutes }) : null;
    return itemText('blue', 'doc', say('training.push_nudge_title'), meta);
  },
  'founders.task_assigned'({ words, day, own, say }) {
    const title = own();
    const name = words('by_name');
    const date = day('due_date');
    const what = name ? say('founders.inbox_task_assigned', { name }) : say('founders.inbox_task_assigned_no_name');
    return itemText('blue', 'doc', title && what, (date && say('founders.inbox_task_meta', { title, date })) ?? title);
  },
};
