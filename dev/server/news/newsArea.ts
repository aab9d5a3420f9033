import type { Area, Json, State } from '../area';
import { markRead } from '../core/markRead';
import { idOf } from '../people';
import { dayAt, momentAt } from '../sampleTime';

const POSTS = (state: State): readonly (Json & { readonly id: string; readonly at: number })[] => [
  {
    id: 'n-38',
    at: momentAt(state, -20, '09:00'),
    kind: 'announcement',
    title: { ar: 'موقع المخزن الجديد', en: 'New warehouse address' },
    body: {
      ar: 'انتقل المخزن إلى البياع، شارع 20. الاستلام من الأحد إلى الخميس، من 8 إلى 3.',
      en: 'The warehouse has moved to Bayaa, Street 20. Pick-up Sunday to Thursday, 8 to 3.',
    },
  },
  {
    id: 'n-40',
    at: momentAt(state, -6, '13:30'),
    kind: 'announcement',
    title: { ar: 'دوام الأسبوع القادم', en: "Next week's hours" },
    body: {
      ar: 'الدوام يوم الخميس ينتهي الساعة 1 بسبب الجرد. شكراً لتعاونكم.',
      en: 'On Thursday we close at 1 for stock-taking. Thank you for your help.',
    },
  },
  {
    id: 'n-41',
    at: momentAt(state, -1, '10:15'),
    kind: 'meeting',
    title: { ar: 'اجتماع الفريق الشهري', en: 'Monthly team meeting' },
    body: { ar: 'نراجع أرقام الشهر وخطة الزيارات.', en: "We go through the month's figures and the visit plan." },
    meeting: { date: dayAt(state, 2), start_time: '10:00', end_time: '11:30', place: 'قاعة الطابق الثاني', link: null },
    reminders_enabled: true,
  },
];

/** Every employee has an own copy, since each reads it at another time. */
function seed(state: State): void {
  for (const reader of state.people.keys())
    for (const { at, ...post } of POSTS(state)) {
      const data = {
        status: 'published',
        meeting: null,
        published_at: new Date(at).toISOString(),
        read_at: null,
        is_author: false,
        can_edit: false,
        author: {
          employee_id: idOf(1030),
          name: state.people.get(idOf(1030))?.name,
          job_title: null,
          display: 'tarvo_hr',
        },
        audience: { type: 'company', ids: [] },
        attachments: [],
        ...post,
      };
      state.collections.put('news', reader, post.id, data, { at });
    }
}

/** What the company tells its people. */
export const newsArea: Area = {
  name: 'news',
  collections: () => ['news'],
  mutations: { 'news.mark_read': markRead('news') },
  bootstrap: ({ id }, { collections }) => ({
    today: {
      news: collections
        .list('news', id)
        .toReversed()
        .slice(0, 3)
        .map(({ data }) => data),
    },
  }),
  seed,
};
