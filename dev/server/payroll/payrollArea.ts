import { createHash } from 'node:crypto';

import type { Area, State } from '../area';
import { storeFile } from '../core/files';
import { isOwner } from '../people';
import { dayAt, isoAt, momentAt, monthAt } from '../sampleTime';
import { samplePdf } from './samplePdf';

const DOCUMENTS = [
  { id: 'contract', days: -8, category: 'contract', title: { ar: 'عقد العمل المحدّث', en: 'Updated work contract' } },
  { id: 'policy', days: -90, category: 'policy', title: { ar: 'سياسة الإجازات', en: 'Leave policy' } },
] as const;

function seed(state: State): void {
  for (const person of state.people.values()) {
    for (const { id: name, days, category, title } of DOCUMENTS) {
      const id = `d-${person.no}-${name}`;
      const bytes = samplePdf(`${title.en}, ${person.name.en}`);
      storeFile(state, { id, mime: 'application/pdf', bytes, readers: [person.id] });
      const data = {
        id,
        title,
        category,
        file_id: id,
        mime: 'application/pdf',
        size: bytes.length,
        sha256: createHash('sha256').update(bytes).digest('hex'),
        added_by: 'hr',
        expires_on: category === 'contract' ? dayAt(state, 357) : null,
        opened_at: null,
        payroll_sensitive: false,
      };
      state.collections.put('documents', person.id, id, data, { at: momentAt(state, days, '09:05') });
    }
    for (const month of isOwner(person) ? [] : [-3, -2, -1]) {
      const period = monthAt(state, month);
      const id = `ps-${person.no}-${period}`;
      const issued_at = isoAt(state, -3 + 30 * (month + 1), '16:40');
      state.collections.put(
        'payslips',
        person.id,
        id,
        { id, period, revision: 0, issued_at },
        { at: Date.parse(issued_at) },
      );
    }
  }
}

/** Payslips and papers of the employees. */
export const payrollArea: Area = {
  name: 'payroll',
  collections: (person) => (isOwner(person) ? ['documents'] : ['documents', 'payslips']),
  bootstrap({ id }, { collections }) {
    const slip = collections.list('payslips', id).at(-1)?.data;
    const ready = slip ? { period: slip['period'], issued_at: slip['issued_at'], payslip_id: slip['id'] } : null;
    return { today: { payslip_ready: ready } };
  },
  seed,
};
