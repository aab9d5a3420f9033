/*
 * Plays the server side of the founders' questions: it keeps threads per state, invents answers
 * from the sample company and serves them over the routes at the end. No job works on a question.
 * Its status follows from the time gone since it was asked, and its answer is made on first need
 * and then kept. New questions and sample ones go through addQuestion, so the recent list, the log
 * and the budget count them alike. Tests steer the next answer, the money spent and long threads
 * through the controls.
 */
import { numberOf, recordOf, trimmedOf } from '../../../src/core/feature/parse';
import { baghdadDay } from '../../../src/core/format/days';
import { type AskStatus, MAX_QUESTION, REFUSALS } from '../../../src/features/founders/ask/wire';
import { type Ask, type Json, perState, type State } from '../area';
import { sum } from '../company/by';
import { PRODUCTS } from '../company/products';
import { once } from '../http/once';
import { refuse, refuseFields } from '../http/refuse';
import { BRANDS, type Person, personOf, type Words } from '../people';
import { isoAt, monthAt } from '../sampleTime';
import { foundAlert } from './alerts/alerts';
import { type Answer, answerTo, channelKey, suggestions } from './answers';
import { fileOf } from './askFiles';
import { foundersFiles } from './exports';
import { forFounders } from './forFounders';
import type { Lang } from './reports/report';

/**
 * Both are counted from the moment of asking, so an answer runs for two seconds after one second
 * of waiting.
 */
const PENDING_MS = 1000;
const ANSWERED_MS = 3000;
const COST = 0.04;
const CAP = 25;
const LOG_PAGE = 20;
const RECENT = 8;

/** How the next question goes, for tests: the control `nextAnswer`. */
interface Plan {
  /**
   * Takes the place of "done" once the time is up; until then the question still reads as pending
   * or running.
   */
  readonly status?: AskStatus;
  readonly error?: string;
  readonly afterMs?: number;
}

interface Question {
  readonly id: string;
  readonly text: string;
  readonly lang: Lang;
  readonly by: Person;
  readonly at: number;
  readonly plan: Plan;
  /** Of the company as it was when somebody first looked. */
  readonly answer: () => Answer;
  readonly files: readonly Json[];
}

interface Thread {
  readonly id: string;
  readonly about: Json;
  readonly questions: Question[];
}

/**
 * One Arabic letter is enough: a question in English with a single Arabic word in it is answered
 * in Arabic.
 */
const langIn = (text: string): Lang => (/[\u0600-\u06FF]/.test(text) ? 'ar' : 'en');

const FORMATS = { xlsx: /excel|إكسل/i, pptx: /slides|سلايدات/i } as const;

interface Given {
  readonly text: string;
  readonly by: Person;
  readonly at: number;
  readonly focus?: Json;
  readonly plan?: Plan;
}

/**
 * Puts a question at the end of the thread it is given and does not look the thread up or store
 * it. That lets threadsOf call it while its own map is still being filled.
 */
function addQuestion(state: State, thread: Thread, { text, by, at, focus = {}, plan = {} }: Given): Question {
  const lang = langIn(text);
  // Newest first, and taken before the new question is pushed, so a question is not among its own
  // earlier ones.
  const earlier = thread.questions.map((question) => question.text).toReversed();
  let made: Answer | undefined;
  const asking = { state, lang, question: text, earlier, about: thread.about, focus };
  // Made once and then kept, so the blocks, the sources and the files of a question agree even if
  // the company's figures move on between two looks.
  const answer = () => (made ??= answerTo(asking));
  const wanted = (['xlsx', 'pptx'] as const).filter((format) => FORMATS[format].test(text));
  const files = wanted.map((format) => {
    // Needs the sheets, so a question that asks for a file has its answer made at once and not at
    // the first look. A text that names both formats gets two files, the xlsx first.
    const file = fileOf({ state, lang, title: text, sheets: answer().sheets }, format);
    const id = foundersFiles.start(state, by, file);
    return { export_id: id, format, name: file.facts.name, title: text, lang };
  });
  // The counter is shared by all threads of a state, so a question can be found by its id alone.
  const id = `q-${deskOf(state).count++}`;
  const question: Question = { id, text, lang, by, at, plan, answer, files };
  thread.questions.push(question);
  return question;
}

/**
 * The count numbers questions, next is the plan waiting for the coming question, and spentBefore
 * is money on top of what the stored questions cost.
 */
const deskOf = perState(() => ({ count: 1, next: {} as Plan, spentBefore: 6.4 }));

/** Questions from before, one a day, so that the log has a second page. */
const threadsOf = perState((state): Map<string, Thread> => {
  const founders = [personOf(state, 1090), personOf(state, 1091)];
  const threads = new Map<string, Thread>();
  const topics = suggestions();
  // Runs from the oldest day to yesterday, so the map holds the threads in order of time. Even
  // days belong to 1090 and are in Arabic, odd days to 1091 and are in English.
  for (let day = 24; day > 0; day--) {
    const by = founders[day % 2]!;
    const text = topics[day % topics.length]![by.no === 1091 ? 'en' : 'ar'];
    const thread: Thread = { id: `t-sample-${day}`, about: {}, questions: [] };
    threads.set(thread.id, thread);
    addQuestion(state, thread, { text, by, at: Date.parse(isoAt(state, -day, '10:15')) });
  }
  return threads;
});

/**
 * The id may come straight from a request body, so anything but a string is answered as not found
 * too.
 */
const threadOf = (state: State, id: unknown): Thread =>
  (typeof id === 'string' && threadsOf(state).get(id)) || refuse(404, 'not_found');

/** The last conversation about an alert. */
export const threadAbout = (state: State, alert: string): string | null =>
  [...threadsOf(state).values()].findLast(({ about }) => about['kind'] === 'alert' && about['id'] === alert)?.id ??
  null;

/**
 * With an empty plan a question is pending at 999 ms, running from 1000 to 2999 and done at 3000.
 * A plan with afterMs 500 goes from pending straight to its final status, and afterMs 0 has it
 * there at once.
 */
function statusOf(state: State, { at, plan }: Question): AskStatus {
  const gone = state.now() - at;
  if (gone < (plan.afterMs ?? ANSWERED_MS)) return gone < PENDING_MS ? 'pending' : 'running';
  return plan.status ?? 'done';
}

const makerOf = ({ name }: Person) => ({ name: name.en, name_ar: name.ar });

/**
 * Only a running question tells its progress and only a finished one its blocks. A pending one
 * does not touch the answer, so the company is first read when the status moves on. Files come as
 * one last block, left out when there are none.
 */
function questionBody(state: State, thread: Thread, question: Question): Json {
  const { id, text, lang, by, at, plan, answer, files } = question;
  const status = statusOf(state, question);
  return {
    id,
    thread_id: thread.id,
    status,
    question: text,
    lang,
    asked_by: makerOf(by),
    created_at: new Date(at).toISOString(),
    ...(status === 'running' && {
      progress: { sources: answer().sources, step_en: 'Adding up the figures', step_ar: 'نجمع الأرقام' },
    }),
    ...(status === 'done' && {
      blocks: [...answer().blocks, ...(files.length > 0 ? [{ type: 'files', items: files }] : [])],
    }),
    ...(plan.error && { error: { code: plan.error } }),
  };
}

const KIND_WORDS: Words = { ar: 'تنبيه', en: 'An alert' };

/**
 * Looks the alert up once per language, since its facts are worded for the language asked. The
 * first of item, customer and brand that has text is the name; an alert that has none of them, or
 * is no longer found, gets the general word. A thread about nothing has no label.
 */
function contextLabel(state: State, { about }: Thread): Words | null {
  if (about['kind'] === 'report') return REPORT_WORDS[String(about['key'])] ?? null;
  if (about['kind'] !== 'alert') return null;
  const nameIn = (lang: Lang) => {
    const facts = foundAlert(state, String(about['id']), lang)?.facts;
    return (
      trimmedOf(facts?.['item']) ?? trimmedOf(facts?.['customer']) ?? trimmedOf(facts?.['brand']) ?? KIND_WORDS[lang]
    );
  };
  return { ar: nameIn('ar'), en: nameIn('en') };
}

const REPORT_WORDS: Readonly<Record<string, Words>> = {
  sales: { ar: 'المبيعات', en: 'Sales' },
  market: { ar: 'السوق', en: 'Market' },
  targets: { ar: 'الأهداف', en: 'Targets' },
  stock: { ar: 'المخزون', en: 'Stock' },
  field: { ar: 'العمل الميداني', en: 'Field work' },
  flagged: { ar: 'زيارات عليها ملاحظة', en: 'Flagged visits' },
  debts: { ar: 'الديون', en: 'Debts' },
  pharmacies: { ar: 'الصيدليات', en: 'Pharmacies' },
  vendaro_top: { ar: 'أعلى صيدليات Vendaro', en: 'Top Vendaro pharmacies' },
  hr: { ar: 'الموظفين', en: 'Employees' },
};

/**
 * Newest first across all threads. The log cuts its pages from this order.
 */
const allQuestions = (state: State) =>
  [...threadsOf(state).values()]
    .flatMap((thread) => thread.questions.map((question) => ({ thread, question })))
    .toSorted((a, b) => b.question.at - a.question.at);

/**
 * Sample questions of the current month count as well. Ten questions make 6.4 + 10 × 0.04 = 6.8
 * dollars; the 465th brings it to exactly 25, which already blocks.
 */
function budgetOf(state: State): Json & { readonly blocked: boolean } {
  const month = monthAt(state);
  // The month is that of the day in Baghdad, matching the +03:00 of the reset time. In UTC a
  // question asked shortly after midnight on the first would fall into the month before.
  const asked = allQuestions(state).filter(({ question }) => baghdadDay(question.at).startsWith(month));
  const spent = Math.round(100 * (deskOf(state).spentBefore + COST * asked.length)) / 100;
  const resets = `${monthAt(state, 1)}-01T00:00:00+03:00`;
  return { spent_usd: spent, cap_usd: CAP, questions: asked.length, resets_at: resets, blocked: spent >= CAP };
}

function start(state: State): Json {
  const recent = [...threadsOf(state).values()]
    .flatMap((thread) => {
      // A thread without questions has no title or time to show, so it is dropped here. The rest
      // are ordered by their last question, so going on with an old thread brings it back to the
      // top.
      const [first, last] = [thread.questions[0], thread.questions.at(-1)];
      return first && last ? [{ thread, first, last }] : [];
    })
    .toSorted((a, b) => b.last.at - a.last.at)
    .slice(0, RECENT);
  return {
    suggested: suggestions(),
    recent: recent.map(({ thread, first, last }) => ({
      thread_id: thread.id,
      title: first.text,
      asked_by: makerOf(last.by),
      last_at: new Date(last.at).toISOString(),
      files_count: sum(thread.questions, ({ files }) => files.length),
    })),
    budget: budgetOf(state),
  };
}

/**
 * Checks of the text, the service and the thread run on each request. The budget check, the taking
 * of the plan and the adding of the question sit in the callback that once gets together with the
 * person and the client_uuid.
 */
function ask({ state, body, caller: { person } }: Ask & { readonly caller: { readonly person: Person } }): Json {
  const text = trimmedOf(body['question']);
  if (!text) return refuseFields([{ field: 'question', code: 'required' }]);
  if (text.length > MAX_QUESTION) return refuseFields([{ field: 'question', code: 'too_long' }]);
  if (state.settings.unserved.has('founders.ask'))
    return refuse(REFUSALS.unavailable.status, REFUSALS.unavailable.code);
  const known = body['thread_id'] ? threadOf(state, body['thread_id']) : null;
  return once(state, person, body['client_uuid'], () => {
    const budget = budgetOf(state);
    if (budget.blocked) return refuse(REFUSALS.budget.status, REFUSALS.budget.code, { budget });
    const desk = deskOf(state);
    // A known thread keeps what it is about, and the context in the body is then not read. A new
    // one shares its number with its first question: after the 24 sample questions alone, t-25
    // holds q-25.
    const thread: Thread = known ?? { id: `t-${desk.count}`, about: recordOf(body['context']), questions: [] };
    // A plan serves one question. It is taken after the budget check, so a refusal there leaves it
    // for the next try.
    const plan = desk.next;
    desk.next = {};
    const question = addQuestion(state, thread, {
      text,
      by: person,
      at: state.now(),
      focus: recordOf(body['focus']),
      plan,
    });
    // For a known thread this sets the same key again, which leaves its place in the map as it
    // was; threadAbout goes by that place.
    threadsOf(state).set(thread.id, thread);
    return { thread_id: thread.id, question_id: question.id };
  });
}

/**
 * The time is exclusive, so passing the "at" of the last row gives the next page without repeating
 * that row. The 24 sample questions fill one page of 20 and leave 4 for the second. The month's
 * budget covers all questions, not just the page.
 */
function log(state: State, before: string | null): Json {
  const rows = allQuestions(state)
    .filter(({ question }) => !before || question.at < Date.parse(before))
    .slice(0, LOG_PAGE)
    .map(({ thread, question }) => ({
      question_id: question.id,
      thread_id: thread.id,
      question: question.text,
      asked_by: makerOf(question.by),
      at: new Date(question.at).toISOString(),
      sources_count: question.answer().sources.length,
      cost_usd: COST,
      status: statusOf(state, question),
    }));
  return { rows, month: budgetOf(state) };
}

/**
 * Built once when the module loads, from the fixed brands and products, so it is the same for all
 * states.
 */
const options = {
  brands: BRANDS.map((brand) => {
    const { id, name } = brand;
    const own = PRODUCTS.filter((product) => product.brand === id);
    return {
      brand_id: id,
      name: name.en,
      name_ar: name.ar,
      vendaro_key: channelKey(brand),
      vendaro_items: own.map(({ sku }) => sku),
      alpha_items: own.map((product) => ({ name: product.name.en, name_ar: product.name.ar })),
    };
  }),
};

export const askRoutes = [
  forFounders('GET', '/founders/ask', ({ state }) => ({ body: start(state) })),
  forFounders('POST', '/founders/ask', (asked) => ({ status: 202, body: ask(asked) })),
  forFounders('GET', '/founders/ask/options', () => ({ body: options })),
  forFounders('GET', '/founders/ask/log', ({ state, query }) => ({ body: log(state, query.get('before')) })),
  forFounders('GET', '/founders/ask/questions/:id', ({ state }, { id }) => {
    // The client polls with the question's id alone, so its thread has to be found along with it.
    const found = allQuestions(state).find(({ question }) => question.id === id) ?? refuse(404, 'not_found');
    return { body: questionBody(state, found.thread, found.question) };
  }),
  forFounders('GET', '/founders/ask/threads/:id', ({ state }, { id }) => {
    const thread = threadOf(state, id);
    return {
      body: {
        thread_id: thread.id,
        title: thread.questions[0]?.text,
        context_label: contextLabel(state, thread),
        questions: thread.questions.map((question) => questionBody(state, thread, question)),
      },
    };
  }),
];

export const askControls = {
  nextAnswer: (state: State, plan: Json) => void (deskOf(state).next = plan),
  // Sets only the part spent before; the cost of this month's questions still comes on top.
  // Anything that is not read as a number counts as 0.
  budget: (state: State, { spent }: Json) => void (deskOf(state).spentBefore = numberOf(spent) ?? 0),
  /** A conversation of so many answered questions, under the id "t-long-<questions>". */
  longThread(state: State, { questions }: Json) {
    const thread: Thread = { id: `t-long-${String(questions)}`, about: {}, questions: [] };
    const [by, topics] = [personOf(state, 1090), suggestions()];
    for (let n = 0; n < Number(questions); n++) {
      // One second apart and ending an hour and a second ago, so they stand in order and are long
      // past the three seconds an answer takes. With 50 questions the first is an hour and 50
      // seconds old.
      const at = state.now() - 3_600_000 - (Number(questions) - n) * 1000;
      addQuestion(state, thread, { text: topics[n % topics.length]!.ar, by, at });
    }
    threadsOf(state).set(thread.id, thread);
  },
};
