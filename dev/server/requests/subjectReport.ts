/*
 * Sums up the performance of the person a team request is about, for those who decide on it. The
 * route checks the reader, summaryOf turns monthly scores into a grade, a verdict and reasons in
 * the reader's language, and pdfOf stores a short PDF and returns a link to it. Where no score is
 * possible the summary carries a status and a note instead, and the PDF says so too.
 */
import type { Ask, State } from '../area';
import { spanOf } from '../company/calendar';
import { storeFile } from '../core/files';
import { makeLink } from '../core/files';
import { samplePdf } from '../core/samplePdf';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { scoreOf } from '../kpi/score';
import { type Person, isHr, isOwner, personOf } from '../people';
import { dayAt, monthAt } from '../sampleTime';
import { requestsOf } from './request';
import { decides } from './teamRequest';

const EARLY_DAYS = 90;
/** No older visits are known. */
const MONTHS = { last6: 6, since_start: 7 } as const;
type Period = keyof typeof MONTHS;

export const TEXTS = {
  ar: {
    strong: 'أداء قوي وثابت',
    good: 'أداء جيد، وبيه مجال',
    weak: 'أداء أقل من المطلوب',
    keep: 'استمر على نفس الخطة',
    coach: 'جلسة متابعة كل أسبوعين',
    ready: 'جاهز لمسؤولية أكبر',
    months: (count: number) => `فوق 85 بـ${count} من الأشهر`,
    low: (count: number) => `تحت 80 بـ${count} من الأشهر`,
    sales: 'المبيعات مقابل الهدف',
    visits: 'الزيارات مقابل الهدف',
    early: 'خدمته أقل من ثلاثة أشهر، فالحكم بعده مبكر',
    none: 'ماكو زيارات مسجلة إله، فما ينحسب التقييم',
    office: 'شغله ما ينقاس بالزيارات والمبيعات',
  },
  en: {
    strong: 'Strong and steady',
    good: 'Good, with room to grow',
    weak: 'Below what is expected',
    keep: 'Keep to the present plan',
    coach: 'A review every two weeks',
    ready: 'Ready for a larger role',
    months: (count: number) => `Over 85 in ${count} months`,
    low: (count: number) => `Under 80 in ${count} months`,
    sales: 'Sales against the target',
    visits: 'Visits against the target',
    early: 'In service for less than three months, too early to judge',
    none: 'No visits are recorded, so there is no score',
    office: 'This work is not measured by visits and sales',
  },
} as const;

/**
 * An empty list gives 0 rather than NaN from a division by zero. The callers below check for
 * values first, so this 0 is not taken for a score.
 */
const average = (values: readonly number[]) =>
  values.length > 0 ? values.reduce((sum, value) => sum + value, 0) / values.length : 0;

/** The same months as on the screens of scores. */
export function summaryOf(state: State, subject: Person, period: Period, t: (typeof TEXTS)['ar' | 'en']) {
  // Has no score key at all, and the route relies on that absence to tell this form from a scored
  // summary.
  const empty = (status: string, note: string) => ({ status, verdict: null, action: null, data_notes: [note] });
  // The order of these checks decides which note is shown: office work first, then a short
  // service, then missing access to visits. A new employee in an office job is thus reported as
  // not measurable.
  if (!subject.level || subject.level === 'country_manager') return empty('not_measurable', t.office);
  // Somebody who started exactly 90 days ago is judged; one day later is still too early.
  if (subject.startedOn > dayAt(state, -EARLY_DAYS)) return empty('too_early', t.early);
  if (!subject.entitlements.includes('crm')) return empty('no_data', t.none);

  // Oldest month first, and the current month is left out because it is not over: for last6 the
  // offsets run from -6 to -1.
  const months = Array.from({ length: MONTHS[period] }, (_, at) => monthAt(state, at - MONTHS[period]));
  const scores = months.flatMap((month) => {
    const { score, sales, visits } = scoreOf(state, subject, spanOf(month));
    // A month without a score is dropped, not counted as 0, so it does not pull the average down.
    // It is missing from the trend as well.
    return score === null ? [] : [{ month, score, sales: sales ? sales.pct : null, visits: visits?.pct ?? null }];
  });
  if (scores.length === 0) return empty('no_data', t.none);
  // Rounded to one decimal before the grades are chosen, so the grade fits the number shown: an
  // average of 84.96 becomes 85 and earns an A.
  const score = Math.round(10 * average(scores.map((each) => each.score))) / 10;
  // Sales and visits are each averaged over the months that have a figure for them. A part without
  // any figure is left out and appears as neither strength nor weakness.
  const parts = (['sales', 'visits'] as const).flatMap((name) => {
    const known = scores.flatMap((each) => each[name] ?? []);
    return known.length > 0 ? [{ text: t[name], pct: average(known) }] : [];
  });
  const partsWhere = (test: (pct: number) => boolean) => parts.filter(({ pct }) => test(pct)).map(({ text }) => text);
  // These limits are also written out in the texts of both languages, so they have to change
  // together. A month of exactly 85 is not counted as over 85.
  const [high, low] = [
    scores.filter((each) => each.score > 85).length,
    scores.filter((each) => each.score < 80).length,
  ];
  // A score of 78 gives grade B, the advice to keep the plan, no promotion and no weak flag. Parts
  // follow other limits: one at 82 percent is listed neither as strength nor as weakness.
  return {
    status: 'scored',
    score,
    grade: score >= 85 ? 'A' : score >= 75 ? 'B' : 'C',
    verdict: score >= 85 ? t.strong : score >= 75 ? t.good : t.weak,
    action: score >= 75 ? t.keep : t.coach,
    promotion: score >= 85 ? t.ready : null,
    promotion_reasons: score >= 85 ? [t.months(high)] : [],
    weak_flag: score < 75,
    weak_reasons: score < 75 ? [t.low(low)] : [],
    strengths: partsWhere((pct) => pct >= 85),
    weaknesses: partsWhere((pct) => pct < 80),
    six_month_average: score,
    trend: scores.map(({ month, score: points }) => ({ month, score: points })),
    data_notes: [],
  };
}

function pdfOf(ask: Ask, subject: Person, period: Period, score: number | undefined): string {
  const id = `team-report-${subject.no}-${period}`;
  const lines = [
    subject.name.en,
    period === 'last6' ? 'Last 6 months' : 'Since the start',
    `Score: ${score ?? 'none'}`,
  ];
  // The id depends on the person and the period alone, so each call stores under the same id. No
  // readers are entered, as the file is meant to be reached through the link made next.
  storeFile(ask.state, { id, mime: 'application/pdf', bytes: samplePdf(lines.join('\n')), readers: [] });
  return makeLink(ask, id, 'download');
}

/** How the person of a team request works, for those who decide on it. */
export const subjectReportRoutes = [
  signedIn('GET', '/team-requests/:id/report', (ask, { id }) => {
    const { state, query, caller } = ask;
    const request = requestsOf(state).get(id);
    if (request?.type !== 'team_request') return refuse(404, 'not_found');
    const { person } = caller;
    const mayRead = decides(state, request, person) || isHr(person) || isOwner(person);
    // The requester is turned away even when he is hr, an owner or one of the deciders.
    if (!mayRead || request.requester === person.id) return refuse(403, 'forbidden');
    const subject = personOf(state, (request.detail['subject'] as { employee_id: string }).employee_id);
    // Anything other than since_start, a missing value included, means the last six months.
    const period: Period = query.get('period') === 'since_start' ? 'since_start' : 'last6';
    const summary = summaryOf(state, subject, period, TEXTS[person.language]);
    const score = 'score' in summary ? summary.score : undefined;
    return {
      body: {
        period,
        summary,
        pdf_url: pdfOf(ask, subject, period, score),
        expires_in: state.settings.downloadLinkMs / 1000,
      },
    };
  }),
];
