import { textOf } from '@/core/feature/parse';

import type { State } from '../area';
import { daysIn, isWorkday, workdayFrom, workdayUpTo } from '../company/calendar';
import { storeFile } from '../core/files';
import { samplePdf } from '../core/samplePdf';
import { sampleSound } from '../core/sound';
import { type Brand, CARDEVA, DERMALIN, idOf, personOf } from '../people';
import { requestsOf } from '../requests/request';
import { dayAt, isoAt, monthAt } from '../sampleTime';
import { CATEGORIES, type Category, PRINT_TYPES, READY_POST } from './catalogue';
import { PLACES_A_DAY } from './deliveryDays';
import {
  addRequest,
  type Attached,
  type Comment,
  type DesignRequest,
  designRequestsOf,
  isOpen,
  type Version,
} from './designRequest';
import { addBoost, type Plan, plansOf } from './planRecords';
import { isInStudio } from './studioViews';

const categoryOf = (code: string): Category =>
  [...CATEGORIES, ...PRINT_TYPES].find((each) => each.code === code) ?? READY_POST;

const TOPICS = [
  ['social_post', 'منشور توعية للصفحة', { ratio: '4:5' }],
  ['poster_banner', 'بانر لمدخل الصيدلية', { use: 'indoor', width_cm: 80, height_cm: 200 }],
  ['brochure_flyer', 'بروشور للأطباء عن الجرعات', { page_count: 4, copy: 'ready' }],
  ['shelf_material', 'شريط رف للصيدليات', { shape: 'strip', quantity: 300 }],
] as const;

/** One more request of the managers, who need no approval. */
export function addFiller(state: State, day: string, status = 'submitted'): DesignRequest {
  const at = designRequestsOf(state).length;
  const requester = personOf(state, [1001, 1002, 1004][at % 3] ?? 1001);
  const brand = requester.brands[Math.floor(at / 3) % requester.brands.length] ?? CARDEVA;
  const [code, words, values] = TOPICS[at % TOPICS.length] ?? TOPICS[0];
  const createdAt = isoAt(state, -4 - (at % 9), '10:20');
  const accepted = status === 'submitted' ? {} : { confirmedDay: day, confirmedAt: createdAt };
  return addRequest(state, {
    requester,
    brand,
    category: categoryOf(code),
    description: `${words}: ${brand.name.ar}`,
    values,
    askedDay: day,
    status,
    createdAt,
    ...accepted,
  });
}

function seedRequests(state: State): void {
  const dina = personOf(state, 1025);
  const day = (shift: number) => workdayFrom(dayAt(state, shift));
  const at = (shift: number) => isoAt(state, shift, '11:15');
  const paper = (name: string): Attached => {
    storeFile(state, { id: `design-${name}`, mime: 'application/pdf', bytes: samplePdf(name), readers: [] });
    return { id: `design-${name}`, name: `${name}.pdf` };
  };
  const version = (no: number, file: Attached, announced = true): Version => ({
    no,
    at: at(no - 4),
    files: [file],
    message: null,
    announced,
  });
  const said = (id: string, author: string, body: string, shift = -1): Comment => ({
    id,
    author,
    body,
    files: [],
    at: at(shift),
  });
  const sample = (
    status: string,
    code: string,
    description: string,
    due: number,
    more: Partial<DesignRequest> = {},
  ) => {
    const isAccepted = !['submitted', 'needs_new_date', 'cancelled'].includes(status);
    const [, , values = {}] = TOPICS.find(([topic]) => topic === code) ?? [];
    const made = {
      requester: dina,
      brand: CARDEVA,
      productIds: more.brand ? [] : ['CARD-10'],
      createdAt: at(Math.min(-6, due - 6)),
      updatedAt: at(Math.min(-1, due)),
      askedDay: day(due),
    };
    return addRequest(state, {
      ...made,
      status,
      category: categoryOf(code),
      description,
      values,
      ...(isAccepted && { confirmedDay: day(due), confirmedAt: at(Math.min(-5, due - 5)) }),
      ...more,
    });
  };

  // the poster that waits in Layla's inbox
  for (const { id, type, detail, submitted_at: createdAt } of requestsOf(state).values()) {
    if (type !== 'design_request') continue;
    sample('submitted', 'poster_banner', `${textOf(detail['design_title'])}\n${textOf(detail['description'])}`, 0, {
      id,
      createdAt,
      status: 'pending_cm',
      askedDay: textOf(detail['requested_by_date']),
    });
  }
  storeFile(state, { id: 'design-voice', mime: 'audio/wav', bytes: sampleSound(), readers: [] });
  sample('delivered', 'display_stand', 'ستاند كاونتر لكارديفا 10', 1, {
    values: { placement: 'counter', width_cm: 30, height_cm: 45, quantity: 120 },
    files: [{ ...paper('old-stand'), key: 'references' }],
    voice: 'design-voice',
    acceptNote: 'نستعمل ألوان العلبة الجديدة',
    versions: [version(1, paper('stand-v1'))],
    comments: [
      said('s1', dina.id, 'يا ريت الشعار يكون فوق', -4),
      said('s2', 'telegram', 'تمام، صار فوق وبحجم أكبر', -3),
    ],
  });
  sample('delivered', 'video_reel', 'ريل ديرمالين للشتاء', 2, {
    brand: DERMALIN,
    values: { ratio: '9:16' },
    revisions: [said('r1', dina.id, 'الموسيقى عالية', -3), said('r2', dina.id, 'قصّروا المقدمة', -2)],
    versions: [
      version(1, paper('reel-v1')),
      version(2, paper('reel-v2')),
      version(3, { id: 'https://drive.google.com/file/d/sample/view', name: 'reel-v3.mp4' }),
    ],
  });
  sample('needs_new_date', 'brochure_flyer', 'بروشور كارديفا بلس للمؤتمر', 3);
  sample('in_design', 'social_post', 'منشور يوم القلب العالمي', 4, {
    hasNewReply: true,
    comments: [said('s3', 'studio', 'تفضلين صورة طبيب لو رسمة؟')],
  });
  sample('submitted', 'poster_banner', 'رول أب ديرمالين جل للعيادات', 9, { brand: DERMALIN });
  sample('revision_requested', 'shelf_material', 'شريط رف كارديفا للصيدليات', -1, {
    priority: 1,
    versions: [version(1, paper('strip-v1'))],
    revisions: [said('r3', dina.id, 'الخط صغير، ما ينقرا من بعيد')],
  });
  sample('accepted', 'poster_print', 'طباعة بوسترات كارديفا للصيدليات', 11, {
    kind: 'print',
    values: { width_cm: 30, height_cm: 42, quantity: 200 },
  });
  sample('closed', 'social_post', 'منشور إطلاق كارديفا إكس آر', -9, {
    versions: [{ ...version(1, paper('launch')), at: at(-10) }],
  });
  sample('completed', 'brochure_flyer', 'نشرة ديرمالين لوشن للمرضى', -14, {
    brand: DERMALIN,
    versions: [{ ...version(1, paper('leaflet')), at: at(-15) }],
  });
  sample('cancelled', 'poster_banner', 'بانر معرض بغداد الطبي', -18);
  const ready = {
    kind: 'ready',
    links: ['https://example.com/cardeva-post'],
    caption: 'قلبك يستاهل العناية',
    confirmedDay: null,
  } satisfies Partial<DesignRequest>;
  sample('posted', 'ready', 'منشور جاهز عن ضغط الدم', -21, ready);
  sample('submitted', 'ready', 'منشور جاهز عن المشي اليومي', 5, ready);

  Object.assign(addFiller(state, day(0), 'revision_requested'), {
    versions: [version(1, paper('banner-v1'))],
    revisions: [said('r4', idOf(1001), 'غيّروا لون الخلفية')],
  });
  addFiller(state, day(1), 'assets_ready').versions.push(version(1, paper('staged'), false));
  for (const shift of [-3, -2, -2, 0]) addFiller(state, workdayUpTo(dayAt(state, shift)), 'in_design');
  // one day is full; the others keep a place or two
  const coming = daysIn({ from: dayAt(state, 1), to: dayAt(state, 58) }).filter(isWorkday);
  for (
    let taken = designRequestsOf(state).filter((each) => isOpen(each) && isInStudio(each)).length, next = 0;
    taken < 60;
    taken++, next++
  )
    addFiller(
      state,
      (next < PLACES_A_DAY ? coming[6] : coming[next + 4]) ?? day(58),
      next % 2 === 0 ? 'accepted' : 'submitted',
    );
}

function seedPlans(state: State): void {
  const by = personOf(state, 1025);
  const plan = (id: string, brand: Brand, shift: number, status: Plan['status'], productIds: string[]) => {
    const sentAt = isoAt(state, shift > 0 ? -2 : 31 * (shift - 1), '09:40');
    plansOf(state).push({
      id,
      brand,
      month: monthAt(state, shift),
      by,
      sentAt,
      updatedAt: sentAt,
      status,
      productIds,
      perWeek: 2,
      notes: null,
      voice: null,
    });
  };
  plan('plan-1', CARDEVA, -1, 'accepted', ['CARD-5']);
  plan('plan-2', CARDEVA, 0, 'accepted', ['CARD-10', 'CARD-PLUS', 'CARD-XR']);
  plan('plan-3', DERMALIN, 1, 'sent', ['DERM-GEL']);
  const boost = { brand: CARDEVA, month: monthAt(state), by, url: 'https://example.com/cardeva-post' };
  addBoost(state, { ...boost, dollars: 80, at: isoAt(state, -1, '12:00') });
  addBoost(state, {
    ...boost,
    dollars: 40,
    at: isoAt(state, -5, '12:00'),
    state: 'done',
    liveAt: isoAt(state, -4, '10:00'),
  });
  addBoost(state, {
    ...boost,
    dollars: 60,
    at: isoAt(state, -7, '12:00'),
    state: 'returned',
    reason: 'الرابط ما يفتح',
  });
}

export function seedDesign(state: State): void {
  seedRequests(state);
  seedPlans(state);
}
