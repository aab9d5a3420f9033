/*
 * Makes report workbooks for the founders and serves the files made so far. A POST turns its body
 * into a `Maker`, which `foundersFiles` runs as a job; the GET routes collect the jobs of all
 * founders and answer by their status. Both GET routes call `samplesOf` before they read the jobs,
 * or the sample files would be missing from the answer. A download link is given only for a job
 * that is ready.
 */
import { recordOf, textOf } from '../../../src/core/feature/parse';
import { type Ask, type State, perState } from '../area';
import { createExportJobs, type ExportJob } from '../core/exportJobs';
import { makeLink } from '../core/files';
import { samplePdf } from '../core/samplePdf';
import { writeWorkbook, XLSX } from '../core/workbook';
import { once } from '../http/once';
import { refuse, refuseFields } from '../http/refuse';
import { type Person, personOf } from '../people';
import { dayAt } from '../sampleTime';
import { forFounders } from './forFounders';
import { askedOf, type Lang } from './reports/report';
import { reportOf } from './reports/reports';

const DAY_MS = 24 * 60 * 60 * 1000;
const PPTX = 'application/vnd.openxmlformats-officedocument.presentationml.presentation';

/**
 * What a job remembers about its file. `listed` spreads these fields into the answer as they are,
 * so a field added here is also sent to the app.
 */
interface Facts {
  /** The report's; null for a file of the assistant. */
  readonly key: string | null;
  readonly name: string;
  readonly format: 'xlsx' | 'pdf' | 'pptx';
  readonly lang: Lang;
  readonly period: unknown;
}

/** Of the reports and of the assistant. */
export const foundersFiles = createExportJobs<Facts>({ lastsMs: 7 * DAY_MS });

/**
 * Taken from `start` itself, so that it follows any change of that signature.
 */
type Maker = Parameters<typeof foundersFiles.start>[2];

/**
 * The link's end is counted from this request, so each reading gives a later one; it is not the
 * `expiresAt` of the job.
 */
const download = (ask: Ask, job: ExportJob<Facts>) =>
  job.status === 'ready'
    ? {
        url: makeLink(ask, job.file.id, 'download'),
        expires_at: new Date(ask.state.now() + ask.state.settings.downloadLinkMs).toISOString(),
      }
    : null;

function workbookOf(state: State, body: Ask['body']): Maker {
  // The app names a report with its area in front: `founders.hr` becomes `hr`, and a plain `hr` is
  // found as well.
  const report = reportOf(textOf(body['kind'])?.replace(/^founders\./, ''));
  if (!report || body['format'] !== 'xlsx') return refuse(503, 'not_served');
  const lang = body['lang'] === 'en' ? 'en' : 'ar';
  const params = new URLSearchParams(recordOf(body['params']) as Record<string, string>);
  // Settled before the job starts, so the period in the facts and the sheets built later come from
  // the same request.
  const asked = askedOf(report, { state, lang, params });
  const name = `Tarvo-${report.key}-${dayAt(state)}.xlsx`;
  return {
    facts: { key: report.key, name, format: 'xlsx', lang, period: asked.period },
    // The sheets are computed when the job calls `build`, not when the request is answered.
    build: async () => ({ name, mime: XLSX, bytes: await writeWorkbook(report.sheets(asked), lang) }),
  };
}

/**
 * Blocked founders are included, unlike in `foundersOf`, so their files stay in the shared list.
 */
const foundersIn = ({ people }: State): readonly Person[] => [...people.values()].filter(({ founder }) => founder);

/** Everybody's: the founders share their files. */
async function allFiles(state: State) {
  // Each job is paired with its maker here, because the flat list no longer tells whose it was.
  const lists = await Promise.all(
    foundersIn(state).map(async (maker) => (await foundersFiles.list(state, maker)).map((job) => ({ maker, job }))),
  );
  return lists.flat().toSorted((a, b) => b.job.askedAt - a.job.askedAt);
}

/**
 * Searches the files of all founders, so one can fetch what another has made.
 */
const jobOf = async (state: State, id: string) =>
  (await allFiles(state)).find(({ job }) => job.id === id)?.job ?? refuse(404, 'not_found');

/** Files from before today, one of them gone. */
const samplesOf = perState((state) => {
  const [faris, abdullah] = [personOf(state, 1090), personOf(state, 1091)];
  // `at` sets the job's time back, which is what gives a sample its age.
  const sample = (maker: Person, daysAgo: number, facts: Omit<Facts, 'period'>, build: Maker['build']) =>
    foundersFiles.start(state, maker, { facts: { ...facts, period: null }, build, at: state.now() - daysAgo * DAY_MS });
  const { build } = workbookOf(state, { kind: 'founders.hr', format: 'xlsx', lang: 'ar' });
  const name = (key: string, daysAgo: number, format: string) => `Tarvo-${key}-${dayAt(state, -daysAgo)}.${format}`;
  sample(faris, 1, { key: 'hr', name: name('hr', 1, 'xlsx'), format: 'xlsx', lang: 'ar' }, build);
  const pdf = { key: 'sales', name: name('sales', 2, 'pdf'), format: 'pdf', lang: 'en' } as const;
  sample(abdullah, 2, pdf, () => ({
    name: pdf.name,
    mime: 'application/pdf',
    bytes: samplePdf('Sales'),
  }));
  const deck = { key: null, name: name('answer', 3, 'pptx'), format: 'pptx', lang: 'en' } as const;
  sample(abdullah, 3, deck, async () => ({ name: deck.name, mime: PPTX, bytes: await sampleDeck('Sales by brand') }));
  // Nine days old, beyond the seven of `lastsMs`: this is the one that is gone.
  sample(faris, 9, { key: 'debts', name: name('debts', 9, 'xlsx'), format: 'xlsx', lang: 'ar' }, build);
  return true;
});

async function sampleDeck(title: string): Promise<Buffer> {
  // Loaded on use, so the library costs nothing until a deck is built.
  const { default: Deck } = await import('pptxgenjs');
  const deck = new Deck();
  deck.addSlide().addText(title, { x: 1, y: 1, w: 8, h: 1 });
  return (await deck.write({ outputType: 'nodebuffer' })) as Buffer;
}

function listed(ask: Ask, { maker, job }: Awaited<ReturnType<typeof allFiles>>[number]) {
  const { id, facts, askedAt, expiresAt, status } = job;
  // Hash, size and type exist only once there is a file. For other statuses the spread of `false`
  // adds no fields at all.
  return {
    id,
    ...facts,
    made_by: { name: maker.name.en, name_ar: maker.name.ar },
    made_at: new Date(askedAt).toISOString(),
    expires_at: new Date(expiresAt).toISOString(),
    status,
    downloadable: status === 'ready',
    ...(status === 'ready' && { sha256: job.file.sha256, size: job.file.bytes.length, mime: job.file.mime }),
    download: download(ask, job),
  };
}

export const exportRoutes = [
  forFounders('POST', '/founders/exports', ({ state, caller: { person }, body }) => {
    if (state.settings.unserved.has('founders.exports')) return refuse(503, 'not_served');
    if (body['params'] !== undefined && typeof body['params'] !== 'object')
      return refuseFields([{ field: 'params', code: 'invalid' }]);
    // The body is read inside the callback, so `once` decides for the given `client_uuid` whether
    // a job is started at all.
    const id = once(state, person, body['client_uuid'], () =>
      foundersFiles.start(state, person, workbookOf(state, body)),
    );
    return { body: { export_id: id } };
  }),
  forFounders('GET', '/founders/exports/:id', async (ask, { id }) => {
    samplesOf(ask.state);
    const job = await jobOf(ask.state, id);
    // An expired job is still in the list and gets its own 410; an id that is in no list has
    // already ended as 404 in `jobOf`.
    if (job.status === 'expired') return refuse(410, 'gone');
    if (job.status !== 'ready') return { body: { status: job.status } };
    const { sha256, name, mime } = job.file;
    return { body: { status: 'ready', file: { sha256, name, mime }, download: download(ask, job) } };
  }),
  forFounders('GET', '/founders/files', async (ask) => {
    samplesOf(ask.state);
    const files = (await allFiles(ask.state)).map((each) => listed(ask, each));
    return { body: { files } };
  }),
];
