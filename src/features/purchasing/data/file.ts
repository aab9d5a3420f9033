import { type JsonRecord, listOf, membersOf, numberOrZero, oneOf, recordOf, textOf } from '@/core/feature/parse';

import { brandOf, type Read, rowsOf, withIds } from './fields';

const fileFields = (wire: JsonRecord) => ({
  ...membersOf(wire, textOf, [
    'file_name',
    'uploaded_at',
    'document_type',
    'document_subtype',
    'uploaded_by_name',
    'uploaded_by_name_ar',
  ]),
  url: textOf(wire['drive_file_url']),
});

export const readFile = withIds(['id'], fileFields);
export type PoFile = Read<typeof readFile>;

const readLibraryFile = withIds(['id'], (wire) => ({
  ...fileFields(wire),
  ...brandOf(wire),
  ...membersOf(wire, textOf, ['entity_type', 'entity_id', 'po_id', 'po_number', 'label']),
}));
export type PoLibraryFile = Read<typeof readLibraryFile>;
export const readLibrary = (value: unknown): PoLibraryFile[] => rowsOf(value, readLibraryFile);

const PAPER_STAGES = ['order_payment', 'shipping', 'permits', 'clearance', 'lab'] as const;

const readPaperDocument = withIds(['id'], (wire) => ({
  ...fileFields(wire),
  uploaded_by: textOf(wire['uploaded_by']),
}));

const readPaper = withIds(['type'], (wire) => {
  const label_en = textOf(wire['label_en']) ?? textOf(wire['type']) ?? '';
  return {
    label_en,
    label_ar: textOf(wire['label_ar']) ?? label_en,
    state: oneOf(wire['state'], ['have', 'missing'] as const) ?? ('later' as const),
    ...membersOf(wire, textOf, ['who', 'step', 'note']),
    documents: listOf(wire['documents'], readPaperDocument),
  };
});
export type PoPaper = Read<typeof readPaper>;

export function readPapers(value: unknown) {
  const wire = recordOf(value);
  const groups = PAPER_STAGES.map((key) => ({ key, papers: listOf(recordOf(wire['groups'])[key], readPaper) }));
  return {
    has_chain: wire['has_chain'] === true,
    counts: membersOf(recordOf(wire['counts']), numberOrZero, ['have', 'missing', 'later']),
    groups: groups.filter(({ papers }) => papers.length > 0),
  };
}
export type PoPapers = Read<typeof readPapers>;
