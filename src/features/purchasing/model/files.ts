/*
 * Names, sorts, labels and groups files, both while they are uploaded and when they are listed.
 * For an upload, the typed or picked name is cleaned and given an ending that fits its type. For
 * an order, its papers lend their names to the rows. For the library, indexFiles prepares sorted
 * search texts once, and groupFiles filters that index by query and brand and relies on its
 * newest-first order.
 */
import { oneOf } from '@/core/feature/parse';
import { withoutDirectionMarks } from '@/core/format/bidi';
import { cut } from '@/core/format/cut';
import { msToWall } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { normalizeSearch } from '@/core/format/search';
import type { ViewContext } from '@/core/format/viewContext';
import { isWebLink } from '@/core/net/safeLinks';

import type { PoFile, PoLibraryFile, PoPaper, PoPapers } from '../data/file';
import { groupBy, inBrand } from './brand';
import { byDay, dateText } from './dayMath';
import { isolated, pickName } from './names';

const MAIN_TYPES = ['invoice', 'packing_list', 'bill_of_lading', 'permit', 'other'] as const;
const DOC_TYPES = [...MAIN_TYPES, 'proforma', 'origin', 'analysis', 'payment_slip'] as const;
export type DocType = (typeof DOC_TYPES)[number];

/**
 * The current type joins the main five, so the selected chip stays visible while the list is
 * folded. The hidden count is that of the folded list whatever showAll says: 9 - 5 = 4 for
 * "invoice", but 9 - 6 = 3 for "proforma".
 */
export function docChips(current: DocType, showAll: boolean) {
  const shown = new Set<DocType>([...MAIN_TYPES, current]);
  return { chips: [...new Set([...shown, ...(showAll ? DOC_TYPES : [])])], hidden: DOC_TYPES.length - shown.size };
}

/**
 * An ending is a dot and two to five word characters at the very end, so "scan.jpeg" gives ".jpeg"
 * and "notes.x" gives an empty text.
 */
const endingOf = (name: string): string => /\.\w{2,5}$/.exec(name)?.[0] ?? '';

export function fileKind(name: string): 'pdf' | 'img' | 'xls' | 'doc' {
  const ending = endingOf(name).toLowerCase();
  if (ending === '.pdf') return 'pdf';
  return /^\.(jpe?g|png|webp|heic)$/.test(ending) ? 'img' : /^\.(xlsx?|csv)$/.test(ending) ? 'xls' : 'doc';
}

/**
 * A run of spaces and characters that file systems refuse becomes one space. Trimming comes after
 * that, so a name of such characters alone ends up empty.
 */
export const cleanOtherName = (typed: string): string =>
  cut(
    withoutDirectionMarks(typed)
      .replaceAll(/[\s/\\:*?"<>|]+/g, ' ')
      .trim(),
    80,
  );
export const otherFileName = (subtype: string, fileName: string): string => subtype + endingOf(fileName);

/**
 * A type that is missing from this map keeps the ending of the given name.
 */
const ENDINGS = new Map([
  ['application/pdf', '.pdf'],
  ['image/jpeg', '.jpg'],
  ['application/vnd.ms-excel', '.xls'],
  ['application/vnd.openxmlformats-officedocument.spreadsheetml.sheet', '.xlsx'],
]);

/** The ending follows the type: a picked "photo.png" has become a JPEG by now. */
export function uploadName(name: string | null | undefined, mime: string, now: number): string {
  const { date, time } = msToWall(now);
  const given = name ?? '';
  // The ending is cut off before cleaning, so that the length limit applies to the stem and cannot
  // swallow the ending.
  const stem = cleanOtherName(given.slice(0, given.length - endingOf(given).length));
  // An empty stem, from a missing name or one with nothing usable in it, is replaced by the scan
  // date and time.
  return (stem || `scan-${date}-${time.replace(':', '')}`) + (ENDINGS.get(mime) ?? endingOf(given));
}

export const paperLabel = ({ label_en, label_ar }: PoPaper, lang: string): string => pickName(label_en, label_ar, lang);

/** An address of any other scheme would start another app. */
export const openableUrl = (url: string | null | undefined): string | null => (isWebLink(url) ? url : null);

export function fileRow({ t, lang }: ViewContext, file: PoFile, label?: string) {
  const type = oneOf(file.document_type, DOC_TYPES);
  const name = file.file_name ?? '';
  // The title is the paper's label, else the translated type. For "other" or an unknown type it is
  // the trimmed subtype, else the file name.
  const title = label || (type && type !== 'other' ? t(`po.doc_${type}`) : file.document_subtype?.trim() || name);
  return {
    id: file.id,
    url: openableUrl(file.url),
    kind: fileKind(name || title),
    title,
    fileName: name && name !== title ? name : null,
    meta: joined(
      isolated(pickName(file.uploaded_by_name, file.uploaded_by_name_ar, lang)),
      dateText(file.uploaded_at, lang),
    ),
  };
}
export type FileRow = ReturnType<typeof fileRow>;

/**
 * The arguments are swapped to put the newest first. A missing date must be the empty text here:
 * it sorts before any date and so lands last, whereas null would land first under the swap.
 */
const newestFirst = (a: PoFile, b: PoFile): number => byDay(b.uploaded_at ?? '', a.uploaded_at ?? '');

/** A file that belongs to one of the order's papers takes that paper's name. */
export function fileRows(ctx: ViewContext, files: readonly PoFile[], papers: PoPapers | null): FileRow[] {
  const all = papers?.groups.flatMap((group) => group.papers) ?? [];
  // Maps a document's id to its paper's label; if two papers list the same document, the later one
  // wins.
  const labels = new Map(
    all.flatMap((paper) => paper.documents.map(({ id }) => [id, paperLabel(paper, ctx.lang)] as const)),
  );
  return files.toSorted(newestFirst).map((file) => fileRow(ctx, file, labels.get(file.id)));
}

/** Sorted and folded once, so that a keystroke only has to look. A file is also found by what its row shows. */
export const indexFiles = (ctx: ViewContext, files: readonly PoLibraryFile[]) =>
  files.toSorted(newestFirst).map((file) => {
    // The translated type goes into the text beside the raw one, so a search in the user's
    // language finds the file too.
    const type = oneOf(file.document_type, DOC_TYPES);
    const words = [file.file_name, file.label, file.po_number, file.document_type, file.brand_name, file.brand_name_ar];
    return { file, text: normalizeSearch([...words, type && ctx.t(`po.doc_${type}`)].join(' | ')) };
  });

const KINDS = ['order', 'permits', 'other'] as const;
/**
 * The permit type is tested first, so a permit file that also has an order id still goes under
 * permits.
 */
const kindOf = ({ document_type, po_id }: PoLibraryFile) =>
  document_type === 'permit' ? 'permits' : po_id ? 'order' : 'other';

export function groupFiles(index: ReturnType<typeof indexFiles>, query: string, brand: string) {
  const wanted = normalizeSearch(query.trim());
  const found = index.filter(({ file, text }) => text.includes(wanted) && inBrand(file, brand)).map(({ file }) => file);
  // Each order forms its own group, while permits and other files share one group per kind.
  const groups = groupBy(found, (file) => (kindOf(file) === 'order' ? `po:${file.po_id}` : kindOf(file)));
  // Sorting by kind is stable, so order groups stay in the sequence of their newest found file.
  return [...groups]
    .map(([key, files]) => ({ key, kind: kindOf(files[0]), files }) as const)
    .toSorted((a, b) => KINDS.indexOf(a.kind) - KINDS.indexOf(b.kind));
}
