import type { State } from '../area';
import { storeFile } from '../core/files';
import { samplePdf } from '../core/samplePdf';
import { samplePhoto } from '../core/samplePhoto';
import { CARDEVA, personOf } from '../people';
import { dayAt, isoAt } from '../sampleTime';
import { type Audience, membersOf } from './audience';
import { BLANK, type Post, putPost } from './posts';

const COMPANY = { type: 'company', ids: [] };
const OWN_TEAM = { type: 'reporting_tree', ids: [] };

type Sample = Partial<Post> & Pick<Post, 'title'>;

export function seedPosts(state: State): void {
  function post(id: string, by: number, audience: Audience, [days, clock]: [number, string], sample: Sample): void {
    const author = personOf(state, by);
    const members = membersOf(state, author, audience).map((person) => person.id);
    const at = isoAt(state, days, clock);
    const kind = sample.meeting ? 'meeting' : sample.reminder_due_at ? 'reminder' : 'announcement';
    putPost(state, { ...BLANK, id, kind, author, audience, members, published_at: at, ...sample }, Date.parse(at));
  }
  function file(id: string, mime: string, bytes: Buffer, name: string | null = null) {
    storeFile(state, { id, mime, bytes, readers: [] });
    return { id, mime, name };
  }

  post('n-30', 1030, COMPANY, [-60, '09:00'], {
    status: 'archived',
    title: { ar: 'الدوام الصيفي', en: 'Summer hours' },
    body: { ar: 'يبدي الدوام الساعة 7:30.', en: 'Work begins at 7:30.' },
  });
  post('n-31', 1002, OWN_TEAM, [-24, '12:00'], {
    status: 'cancelled',
    cancelled_at: isoAt(state, -24, '14:00'),
    title: { ar: 'تغيير يوم استلام النماذج', en: 'Another day for samples' },
    body: { ar: 'استلام النماذج يصير الاثنين.', en: 'Samples are handed out on Mondays.' },
  });
  post('n-32', 1001, OWN_TEAM, [-18, '11:00'], {
    title: { ar: null, en: 'A visit from the manufacturer' },
    body: { ar: null, en: 'Two colleagues from the manufacturer join our field visits next month.' },
  });
  post('n-33', 1001, OWN_TEAM, [-15, '10:00'], {
    category: 'opportunity',
    title: { ar: 'دورة مهارات العرض', en: 'A course in presenting' },
    body: { ar: 'يومين في أربيل، والمقاعد ستة.', en: 'Two days in Erbil, with six places.' },
    contact: { name: 'هدى كريم', phone: '9647701000130' },
  });
  post('n-34', 1000, { type: 'brand', ids: [CARDEVA.id] }, [-12, '09:30'], {
    title: { ar: 'نشرة كارديفا الجديدة', en: 'The new Cardeva leaflet' },
    body: { ar: 'النشرة وصور العلبة الجديدة بالمرفقات.', en: 'The leaflet and photos of the new pack are attached.' },
    attachments: [
      file('f-news-leaflet', 'application/pdf', samplePdf('Cardeva leaflet'), 'Cardeva.pdf'),
      ...[0, 1].map((n) => file(`f-news-photo-${n}`, 'image/png', samplePhoto(n))),
    ],
  });
  post('n-35', 1002, OWN_TEAM, [-10, '08:30'], {
    status: 'cancelled',
    version: 2,
    cancelled_at: isoAt(state, -9, '16:00'),
    cancelled_by: personOf(state, 1002),
    title: { ar: 'مراجعة قوائم الأطباء', en: "Review of the doctors' lists" },
    meeting: {
      date: dayAt(state, 6),
      start_time: '09:00',
      end_time: null,
      place: null,
      link: 'https://meet.tarvo.example/lists',
    },
  });
  post('n-36', 1030, COMPANY, [-9, '09:00'], {
    title: { ar: 'تسليم وصولات المصاريف', en: 'Hand in your receipts' },
    reminder_due_at: isoAt(state, 5, '15:00'),
    reminders_enabled: true,
  });
  post('n-38', 1030, COMPANY, [-20, '09:00'], {
    title: { ar: 'موقع المخزن الجديد', en: 'New warehouse address' },
    body: {
      ar: 'انتقل المخزن إلى البياع، شارع 20. الاستلام من الأحد إلى الخميس، من 8 إلى 3.',
      en: 'The warehouse has moved to Bayaa, Street 20. Pick-up Sunday to Thursday, 8 to 3.',
    },
  });
  post('n-39', 1002, OWN_TEAM, [-7, '14:00'], {
    title: { ar: 'خطة زيارات الكرخ', en: 'The visit plan for Karkh' },
    body: { ar: 'جيبوا قوائمكم وياكم.', en: 'Bring your lists.' },
    meeting: {
      date: dayAt(state, 3),
      start_time: '09:00',
      end_time: '10:00',
      place: 'مكتب المنصور',
      link: 'https://meet.tarvo.example/karkh',
    },
    reminders_enabled: true,
  });
  post('n-40', 1030, COMPANY, [-6, '13:30'], {
    title: { ar: 'دوام الأسبوع القادم', en: "Next week's hours" },
    body: {
      ar: 'الدوام يوم الخميس ينتهي الساعة 1 بسبب الجرد. شكراً لتعاونكم.',
      en: 'On Thursday we close at 1 for stock-taking. Thank you for your help.',
    },
  });
  post('n-41', 1030, COMPANY, [-1, '10:15'], {
    title: { ar: 'اجتماع الفريق الشهري', en: 'Monthly team meeting' },
    body: { ar: 'نراجع أرقام الشهر وخطة الزيارات.', en: "We go through the month's figures and the visit plan." },
    meeting: { date: dayAt(state, 2), start_time: '10:00', end_time: '11:30', place: 'قاعة الطابق الثاني', link: null },
    reminders_enabled: true,
  });
}
