/*
 * Serves a small set of sample observances, filtered to the range in the query. They are built
 * anew for each request, with dates worked out from the state.
 */
import type { State } from '../area';
import { dayAt, monthAt } from '../sampleTime';
import { socialRoute } from './socialRoute';

function observancesOf(state: State) {
  // Spread first in each record, so the fields written after it win.
  const usual = { emoji: null, end_date: null, description: null, is_estimated: false };
  return [
    {
      ...usual,
      id: 'ob-heart',
      emoji: '❤️',
      category: 'health',
      title: { ar: 'أسبوع صحة القلب', en: 'Heart Health Week' },
      event_date: `${monthAt(state)}-28`,
      end_date: `${monthAt(state, 1)}-03`,
      description: 'أسبوع للتوعية بضغط الدم والفحص المبكر.',
    },
    {
      ...usual,
      id: 'ob-doctors',
      category: 'national',
      title: { ar: 'يوم الطبيب العراقي', en: "Iraqi Doctors' Day" },
      event_date: dayAt(state, 1),
    },
    {
      ...usual,
      id: 'ob-holiday',
      emoji: '🌙',
      category: 'religious',
      title: { ar: 'عطلة دينية', en: 'Religious holiday' },
      event_date: dayAt(state, 12),
      is_estimated: true,
    },
    {
      ...usual,
      id: 'ob-offers',
      category: 'commercial',
      title: { ar: '', en: 'Pharmacy offers day' },
      event_date: dayAt(state, -4),
    },
  ];
}

export const observancesRoute = socialRoute('GET', '/social/observances', ({ state, query }) => {
  // Dates are compared as text, which works because they are written year first; the defaults ''
  // and '9999' leave a side open. Both ends count, and an overlap is enough: an observance from
  // 02-28 to 03-03 is found when `from` is 03-02 of that year.
  const [from, to] = [query.get('from') ?? '', query.get('to') ?? '9999'];
  const items = observancesOf(state).filter(
    (each) => each.event_date <= to && (each.end_date ?? each.event_date) >= from,
  );
  return { body: { items } };
});
