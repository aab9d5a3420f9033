import { createHash } from 'node:crypto';

import { trimmedOf } from '../../../src/core/feature/parse';
import type { Mutation, State } from '../area';
import { filesOf, shareFile, storeFile } from '../core/files';
import { samplePdf } from '../core/samplePdf';
import { type FieldError, refuseFields } from '../http/refuse';
import { isHr, type Person, personOf, type Words } from '../people';
import { dayAt, momentAt } from '../sampleTime';
import { sampleIdCard } from './sampleIdCard';

interface Paper {
  readonly id: string;
  readonly title: Words;
  readonly category: string;
  readonly bytes: Buffer;
  readonly mime?: string;
  readonly file_id?: string;
  readonly added_by?: 'hr' | 'self';
  readonly expires_on?: string;
  readonly payroll_sensitive?: boolean;
}

/** Puts a paper among an employee's documents; without a `file_id` its file is stored too. */
export function addDocument(state: State, person: Person, { bytes, ...paper }: Paper, at = state.now()) {
  const { id, mime = 'application/pdf' } = paper;
  if (!paper.file_id) storeFile(state, { id, mime, bytes, readers: [person.id] });
  const data = {
    file_id: id,
    mime,
    size: bytes.length,
    sha256: createHash('sha256').update(bytes).digest('hex'),
    added_by: 'hr',
    expires_on: null,
    opened_at: null,
    payroll_sensitive: false,
    ...paper,
  };
  return state.collections.put('documents', person.id, id, data, { at });
}

const WORD = 'application/vnd.openxmlformats-officedocument.wordprocessingml.document';
/** Large enough to come in three chunks. */
const HANDBOOK = samplePdf('Field handbook\n1. The work day\f2. Visits\f3. Samples', 600_000);
const ID_CARD = sampleIdCard();

export function seedDocuments(state: State): void {
  const add = (person: Person, name: string, days: number, paper: Omit<Paper, 'id' | 'bytes'> & Partial<Paper>) => {
    const bytes = paper.bytes ?? samplePdf(`${paper.title.en}, ${person.name.en}`);
    addDocument(state, person, { ...paper, id: `d-${person.no}-${name}`, bytes }, momentAt(state, days, '09:05'));
  };
  for (const person of state.people.values()) {
    const contract = { ar: 'عقد العمل المحدّث', en: 'Updated work contract' };
    add(person, 'contract', -8, { category: 'contract', title: contract, expires_on: dayAt(state, 357) });
    add(person, 'policy', -90, { category: 'policy', title: { ar: 'سياسة الإجازات', en: 'Leave policy' } });
  }
  const sara = personOf(state, 1003);
  add(sara, 'id', -12, {
    category: 'id',
    title: { ar: 'البطاقة الوطنية', en: 'National ID' },
    mime: 'image/png',
    bytes: ID_CARD,
    payroll_sensitive: true,
  });
  add(sara, 'handbook', -40, {
    category: 'policy',
    title: { ar: 'دليل العمل الميداني', en: 'Field handbook' },
    bytes: HANDBOOK,
  });
  add(sara, 'form', -60, {
    category: 'other',
    title: { ar: 'استمارة تحديث البيانات', en: 'Personal details form' },
    mime: WORD,
    bytes: Buffer.from('Personal details form'),
  });
  add(sara, 'licence', -345, {
    category: 'id',
    title: { ar: 'هوية النقابة', en: 'Syndicate card' },
    expires_on: dayAt(state, 20),
  });
}

export const uploadDocument: Mutation = ({ payload, clientUuid }, person, state) => {
  const category = String(payload['category']);
  const title = trimmedOf(payload['title']) ?? '';
  const file = filesOf(state).get(String(payload['file_id']));
  const bytes = file?.complete && file.owner === person.id ? file.bytes : null;
  const faults: FieldError[] = [];
  if (category !== 'certificate' && category !== 'other') faults.push({ field: 'category', code: 'not_allowed' });
  if (!title || title.length > 200) faults.push({ field: 'title', code: title ? 'too_long' : 'required' });
  if (!bytes) faults.push({ field: 'file_id', code: 'invalid' });
  if (!file || !bytes || faults.length > 0) return refuseFields(faults);

  shareFile(state, file.id, isHr);
  const { id, version, data } = addDocument(state, person, {
    id: `d-${person.no}-${clientUuid}`,
    title: { ar: title, en: title },
    category,
    bytes,
    mime: file.mime,
    file_id: file.id,
    added_by: 'self',
  });
  return { id, version, status: null, data };
};
