/*
 * Turns the documents snapshot, the chosen filter and the state of the fetch into a flat list of
 * cells, which a screen can draw from top to bottom. With neither documents nor uploads the list
 * comes down to one message that tells why. Otherwise the totals lead, followed by the uploads
 * under way, the new documents and the rest. Nothing is kept between calls: the time and the
 * language come with the context, so the same input gives the same cells.
 */
import type { FetchState } from '@/core/feature/FeatureEnv';
import { freshness } from '@/core/feature/freshness';
import { lookUp } from '@/core/feature/lookUp';
import { isolateText } from '@/core/format/bidi';
import { baghdadDay, dayDiff } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { pick } from '@/core/format/names';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { VaultFile } from '@/core/storage/vaultFiles';
import { RESUBMITTABLE } from '@/core/sync/outbox/mutationQueue';
import { freshnessVM } from '@/core/sync/statusLines';
import { localPill } from '@/features/requests/requestPills';
import type { TabChip } from '@/ui/form/FlatChipRow';
import type { IconName } from '@/ui/icon/glyphs';
import type { HeroMini } from '@/ui/list/HeroMinis';
import { lostWords } from '@/ui/status/lostWords';
import type { PillRecord } from '@/ui/status/Pill';
import type { TileTone } from '@/ui/theme/tones';

import { documentPath, UPLOAD_PATH, uploadEditPath } from '../../links';
import type { DocumentsSnapshot, EmployeeDocument, LocalDocumentUpload } from '../data/documentsSource';
import { megabytes, sizeText } from './sizeText';
import { uploadErrorText } from './uploadVM';

/**
 * The order is that of the chips. Each key but 'all' is compared with a document's category as it
 * stands, so it must be spelled like the category.
 */
const FILTERS = [
  ['all', 'common.all'],
  ['contract', 'payroll.contracts'],
  ['id', 'payroll.ids'],
  ['policy', 'payroll.policies'],
] as const;

export type Filter = (typeof FILTERS)[number][0];

type File = Pick<VaultFile, 'state' | 'size' | 'bytes_stored' | 'last_opened_at'> | null | undefined;

/**
 * `files` is looser than in the snapshot: the few fields named in `File` are enough, which lets a
 * test pass plain objects.
 */
export interface DocumentsInput extends Pick<DocumentsSnapshot, 'documents' | 'library' | 'uploads' | 'receivedAt'> {
  readonly files: ReadonlyMap<string, File>;
  readonly filter: Filter;
  readonly uploadServed: boolean;
  readonly fetch: FetchState;
  readonly isOnline: boolean;
}

export interface RowVM {
  readonly id: string;
  readonly tile: TileTone;
  readonly icon: IconName;
  readonly title: string;
  readonly meta: string | null;
  readonly pill: PillRecord | null;
  /** 0 to 1, while its file comes. */
  readonly progress: number | null;
  /**
   * Null for a row that leads nowhere, such as an upload still on its way.
   */
  readonly target: string | null;
}

/**
 * The screen tells cells apart by `type`. Keys must be unique within one list, which is why rows
 * carry a prefix in theirs.
 */
export type DocumentsCell = { readonly key: string } & (
  | { readonly type: 'hero'; readonly hero: { label: string; big: string; unit: string; minis: readonly HeroMini[] } }
  | { readonly type: 'filters'; readonly chips: readonly TabChip<Filter>[] }
  | { readonly type: 'banner'; readonly text: string; readonly action: string; readonly bytes: number }
  | { readonly type: 'stamp'; readonly text: string; readonly tone: 'quiet' | 'warn' }
  | { readonly type: 'title'; readonly text: string }
  | { readonly type: 'row'; readonly row: RowVM; readonly first: boolean; readonly last: boolean }
  | { readonly type: 'send'; readonly label: string; readonly target: string }
  | {
      readonly type: 'state';
      readonly message: { icon: IconName; title?: string; body?: string; action?: string | null };
      /** Without one the action refreshes. */
      readonly target?: string;
    }
);

/**
 * Isolated, so that a title in one script doesn't disturb the direction of the text around it.
 */
export const documentTitle = ({ lang }: ViewContext, { title }: EmployeeDocument): string =>
  isolateText(pick(title, lang));

/**
 * The order decides. A complete file is on the phone even while the library waits. Waiting then
 * beats a partial file, since no more of it comes for now. A file of which 0 bytes are stored
 * counts as not downloaded.
 */
function fileState(file: File, { state }: DocumentsInput['library']) {
  if (file?.state === 'complete') return 'on_phone';
  if (state === 'waiting_wifi') return 'waiting_wifi';
  return file?.bytes_stored ? 'downloading' : 'not_downloaded';
}

/**
 * Only what HR added can be new. Either mark ends it: the one on the document, or the one on this
 * phone's file, which counts even while the document itself has none.
 */
const isNewDocument = ({ added_by, opened_at }: EmployeeDocument, file: File): boolean =>
  added_by === 'hr' && !opened_at && !file?.last_opened_at;

const ADDED_BY = { hr: 'payroll.from_hr', self: 'payroll.you_sent_it' } as const;
const ICONS = { id: 'person', contract: 'lock' } as const;
/**
 * The other two states have no pill. The keys are also the states that the hero counts.
 */
const PILLS = {
  on_phone: { tone: 'green', icon: 'check', label: 'payroll.on_phone' },
  waiting_wifi: { tone: 'stone', icon: 'clock', label: 'payroll.waiting_for_wi_fi' },
} as const;

/**
 * A row shows its file's state by a pill or by progress, never by both: a pill exists for the two
 * states in which nothing is coming.
 */
function documentRow(ctx: ViewContext, document: EmployeeDocument, { files, library }: DocumentsInput): RowVM {
  const { id, category, expires_on: expiry } = document;
  const file = files.get(id);
  const state = fileState(file, library);
  // The file's own size wins. A size of 0 is passed over as well, so the document's size steps in
  // before progress is worked out.
  const [pill, size] = [lookUp(PILLS, state), file?.size || document.size];
  // Counted from today in Baghdad, not in the phone's time zone. On the day of expiry the count is
  // 0 and the line still shows; after it, the line is dropped.
  const days = dayDiff(baghdadDay(ctx.now), expiry ?? '');
  // The prefixes `d:` and `u:` keep a document and an upload with the same id apart, as these ids
  // become keys. For progress, 4 of 9 bytes give about 0.44, and the cap holds it at 1 should more
  // be stored than the size says.
  return {
    id: `d:${id}`,
    tile: isNewDocument(document, file) || category === 'contract' ? 'blue' : 'stone',
    icon: lookUp(ICONS, category) ?? 'doc',
    title: documentTitle(ctx, document),
    meta: joined(
      sizeText(ctx, document.size),
      tx(ctx, lookUp(ADDED_BY, document.added_by)),
      days >= 0 ? ctx.t('payroll.expires_in_days', { count: days }) : null,
    ),
    pill: pill ? { ...pill, label: ctx.t(pill.label) } : null,
    progress: state === 'downloading' && file && size ? Math.min(1, file.bytes_stored / size) : null,
    target: documentPath(id),
  };
}

function uploadRow(ctx: ViewContext, upload: LocalDocumentUpload): RowVM {
  const { id, status, body } = upload;
  // An upload that can be sent again shows what was wrong and leads to its form. Any other has no
  // target, and only a parked one gets a line of its own.
  const cameBack = RESUBMITTABLE.includes(status);
  const parked = status === 'parked' ? ctx.t('services.parked_line') : null;
  return {
    id: `u:${id}`,
    tile: 'blue',
    icon: 'doc',
    title: isolateText(body.title ?? ''),
    meta: cameBack ? uploadErrorText(ctx, upload) : parked,
    pill: localPill(ctx, status),
    progress: null,
    target: cameBack ? uploadEditPath(id) : null,
  };
}

/**
 * A single row is both first and last. Without rows there is no title either, so a section
 * disappears as a whole.
 */
function card(rows: readonly RowVM[], title?: string): DocumentsCell[] {
  const cells = rows.map((row, at): DocumentsCell => ({
    key: row.id,
    type: 'row',
    row,
    first: at === 0,
    last: at === rows.length - 1,
  }));
  return title && rows.length > 0 ? [{ key: title, type: 'title', text: title }, ...cells] : cells;
}

/** Hero, filters and banner count all documents, whatever the filter. */
function overview({ t }: ViewContext, { documents, files, library, filter }: DocumentsInput): DocumentsCell[] {
  const count = documents.length;
  // Uploads alone get no totals: these count only what HR's side already holds as documents.
  if (count === 0) return [];
  // Asks `fileState` like the rows do, so the hero's numbers agree with the pills below.
  const countOf = (state: keyof typeof PILLS) =>
    documents.filter(({ id }) => fileState(files.get(id), library) === state).length;
  const minis = (['on_phone', 'waiting_wifi'] as const).map((key) => ({
    key,
    label: t(PILLS[key].label),
    value: String(countOf(key)),
    unit: null,
  }));
  const chips = FILTERS.map(([key, label]) => ({
    key,
    label: t(label),
    count: inFilter(documents, key).length,
    selected: key === filter,
  }));
  // A chip that would lead to an empty list is left out.
  const cells: DocumentsCell[] = [
    {
      key: 'hero',
      type: 'hero',
      hero: {
        label: t('payroll.your_documents'),
        big: String(count),
        unit: t('payroll.documents_unit', { count }),
        minis,
      },
    },
    { key: 'filters', type: 'filters', chips: chips.filter((chip) => chip.count > 0) },
  ];
  // The banner offers a download, so it needs both a waiting document and bytes to fetch. Its cell
  // carries the bytes along with the text.
  const [waiting, bytes] = [countOf('waiting_wifi'), library.pendingBytes];
  if (waiting === 0 || bytes <= 0) return cells;
  const text = t('payroll.waiting_for_wifi_documents', { count: waiting, size: megabytes(bytes) });
  return [...cells, { key: 'banner', type: 'banner', text, action: t('payroll.download_now_on_mobile_data'), bytes }];
}

/**
 * Keeps the order of the documents, which the rows then follow.
 */
const inFilter = (documents: readonly EmployeeDocument[], filter: Filter) =>
  documents.filter(({ category }) => filter === 'all' || category === filter);

export function documentsVM(ctx: ViewContext, input: DocumentsInput): readonly DocumentsCell[] {
  const { t } = ctx;
  const { documents, files, uploads, receivedAt, fetch } = input;
  // Null where sending isn't served, which removes the send cell as well as the action of the
  // empty list.
  const label = input.uploadServed ? t('payroll.send_a_document_to_hr') : null;
  const send: DocumentsCell[] = label ? [{ key: 'send', type: 'send', label, target: UPLOAD_PATH }] : [];
  const fresh = freshnessVM(ctx, freshness(receivedAt, ctx.now, fetch));
  const stamp: DocumentsCell[] = fresh ? [{ key: 'stamp', type: 'stamp', text: fresh.text, tone: fresh.kind }] : [];

  // One upload is enough to leave this branch, so a document just sent is seen even before the
  // first one arrives.
  if (documents.length === 0 && uploads.length === 0) {
    const state = { key: 'state', type: 'state' } as const;
    // Comes before the error and the missing load, because a fetch under way may still settle
    // both.
    if (fetch === 'in_flight') return [{ ...state, message: { icon: 'clock', body: t('payroll.opening') } }, ...send];
    // Only while nothing was ever received. After that, the stamp has to tell how old the answer
    // is.
    if (fetch === 'error' && !receivedAt) {
      const { icon, title, body } = lostWords(input.isOnline);
      return [{ ...state, message: { icon, title: t(title), body: t(body), action: t('today.try_again') } }, ...send];
    }
    // No fetch is running or has failed, yet nothing has arrived. Without a `target`, the action
    // fetches again.
    if (!receivedAt) {
      const [title, action] = [t('payroll.documents_not_loaded'), t('today.try_again')];
      return [{ ...state, message: { icon: 'doc', title, action } }, ...send];
    }
    // The list did arrive and is empty. The message itself offers sending, so no separate send
    // cell follows.
    const [title, body] = [t('payroll.no_documents_yet'), t('payroll.documents_hr_shares_appear_here')];
    return [...stamp, { ...state, message: { icon: 'doc', title, body, action: label }, target: UPLOAD_PATH }];
  }

  // Splits the filtered documents by `isNewDocument`. Called with true and with false, it gives
  // each document to exactly one section.
  const rows = (isNew: boolean) =>
    inFilter(documents, input.filter)
      .filter((document) => isNewDocument(document, files.get(document.id)) === isNew)
      .map((document) => documentRow(ctx, document, input));
  // The uploads stand above the documents and ignore the filter, so one that came back can't be
  // hidden by it. They get no title.
  return [
    ...overview(ctx, input),
    ...stamp,
    ...card(uploads.map((upload) => uploadRow(ctx, upload))),
    ...card(rows(true), t('payroll.new')),
    ...card(rows(false), t('payroll.my_documents')),
    ...send,
  ];
}
