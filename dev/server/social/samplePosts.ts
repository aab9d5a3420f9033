/*
 * Fills a state with sample posts whose times are relative to its clock, so that past, present and
 * coming ones exist on whatever day it starts. seedPosts lays down one post for each situation
 * worth seeing, and fillPosts adds any number of plain ones. Both go through putPost and leave due
 * posts as scheduled, for the first read to settle.
 */
import type { State } from '../area';
import { CARDEVA, GASTERA } from '../people';
import { momentAt } from '../sampleTime';
import { PLATFORMS } from './accounts';
import { SAMPLE_VIDEO, sampleImage } from './media';
import { type Media, type Post, putPost, storedPosts } from './posts';

const DAY_MS = 86_400_000;
const ON_CARDEVA = { brand: CARDEVA.id, platforms: PLATFORMS };
/**
 * Passed as the rest of add, this overrides the brand and platforms of ON_CARDEVA, which are
 * spread earlier.
 */
const ON_GASTERA = { brand: GASTERA.id, platforms: ['facebook'] } as const;

const images = (...numbers: number[]): Media[] =>
  numbers.map((n) => ({ type: 'image', file: sampleImage(n), facts: {} }));
const VIDEO: Media = { type: 'video', file: SAMPLE_VIDEO, cover: sampleImage(2), facts: { duration: 6 } };

export function seedPosts(state: State): void {
  const at = (shift: number, clock: string) => momentAt(state, shift, clock);
  function add(id: string, scheduledAt: number, caption: string | null, rest: Partial<Post> = {}): Post {
    // Two days before the earlier of now and the scheduled moment, so a post is created before it
    // is due and also before now.
    const createdAt = Math.min(scheduledAt, state.now()) - 2 * DAY_MS;
    // The size is read before the post is stored, so the first sample gets image 0, the next image
    // 1, unless rest brings media of its own.
    return putPost(state, {
      id: `sp-${id}`,
      ...ON_CARDEVA,
      media: images(storedPosts(state).size),
      scheduledAt,
      createdAt,
      caption,
      ...rest,
    });
  }
  // what is due goes out by itself at the first read
  add('published', at(-2, '10:00'), 'قيس ضغطك كل أسبوع، وسجّل القراءة. #صحة_القلب #Cardeva', { tags: ['توعية'] });
  add('tip', at(-5, '19:00'), 'Gastera: three habits for a calmer stomach.', ON_GASTERA);
  // Status and results are given ready-made, since ripen would otherwise publish it on both
  // platforms. With nothing scheduled or publishing, it stays as it is.
  add('failed', at(-1, '18:00'), 'Cardeva XR صار متوفر بالصيدليات.', {
    status: 'failed',
    results: { facebook: 'published', instagram: 'failed' },
    publishedAt: at(-1, '18:00'),
    updatedAt: at(-1, '18:00'),
  });
  // Its moment has passed, but missed keeps ripen from sending it out.
  add('overdue', at(-1, '21:00'), 'وجبة خفيفة قبل النوم تريّح معدتك. #Gastera', { ...ON_GASTERA, missed: true });
  add('cancelled', at(-3, '12:00'), 'ندوة كارديفا بأربيل.', { status: 'cancelled' });
  // Seeding after 23:55 would make this post due already; the maximum keeps it at least a minute
  // ahead.
  add('today', Math.max(at(0, '23:55'), state.now() + 60_000), 'نص ساعة مشي باليوم تفرق هواية لقلبك.');
  add('carousel', at(1, '10:00'), 'ثلاث خطوات لضغط مستقر ويا Cardeva. #صحة_القلب', {
    media: images(0, 1, 2),
    tags: ['توعية', 'Launch'],
    collaborators: ['cardeva.iq'],
  });
  add('story', at(1, '13:00'), null, { type: 'story' });
  add('video', at(2, '09:00'), 'شلون تقيس ضغطك بالبيت؟', { type: 'video', media: [VIDEO] });
  add('words', at(2, '11:00'), 'Gastera suspension is back in stock.', { ...ON_GASTERA, media: [] });
  add('salt', at(2, '13:00'), 'قلّل الملح، وقلبك يشكرك.');
  add('water', at(2, '16:00'), 'اشرب مي بين الوجبات.', ON_GASTERA);
  add('evening', at(2, '20:00'), null, { type: 'story' });
  add('later', at(10, '10:00'), 'Cardeva 10: ask your doctor about the right dose.');
}

/** So many more, over the days from tomorrow on. */
export function fillPosts(state: State, count: number, days: number): void {
  for (let n = 0; n < count; n++) {
    // Posts go round the days, and each further round starts a second later. With 20 days, n = 25
    // lands on day 6 at 08:00:01, so no two of one call share a moment.
    const scheduledAt = momentAt(state, 1 + (n % days), '08:00') + Math.floor(n / days) * 1000;
    // Numbered by the size of the store, so a second call carries on after the first instead of
    // replacing its posts.
    const id = `sp-fill-${storedPosts(state).size}`;
    putPost(state, {
      id,
      ...(n % 2 ? ON_GASTERA : ON_CARDEVA),
      scheduledAt,
      caption: `Tip ${n + 1}`,
      media: images(n),
    });
  }
}
