/*
 * Lists the papers an order needs, each tied to a step of CHAIN, and files new documents. papersOf
 * in orders compares each paper's `from` with the step an order has reached.
 */
import type { State } from '../area';
import { storeFile } from '../core/files';
import { CHAIN } from './chain';
import type { Desk, Document } from './records';

/**
 * The zero-based index of the step itself, so a paper is due once that step is current. The
 * parameter takes only names from CHAIN, so a misspelt step does not compile.
 */
const after = (step: (typeof CHAIN)[number][0]) => CHAIN.findIndex(([name]) => name === step);

/** What an order needs on file, and from which step of its chain on. */
export const PAPERS = (
  [
    ['order_payment', 'proforma', 'Proforma invoice', 'الفاتورة الأولية', 'supplier', after('proforma')],
    ['order_payment', 'payment_slip', 'Payment slip', 'وصل التحويل', 'finance', after('production')],
    ['shipping', 'invoice', 'Commercial invoice', 'الفاتورة التجارية', 'supplier', after('shipping')],
    ['shipping', 'packing_list', 'Packing list', 'قائمة التعبئة', 'supplier', after('shipping')],
    ['shipping', 'bill_of_lading', 'Bill of lading', 'بوليصة الشحن', 'logistics', after('shipping')],
    ['permits', 'permit', 'Import permit', 'إجازة الاستيراد', 'permits', after('permits')],
    ['clearance', 'origin', 'Certificate of origin', 'شهادة المنشأ', 'supplier', after('clearance')],
    ['lab', 'analysis', 'Certificate of analysis', 'شهادة التحليل', 'logistics', after('sticker')],
  ] as const
).map(([group, type, en, ar, who, from]) => ({ group, type, en, ar, who, from }));

export function addDocument(
  state: State,
  { documents }: Desk,
  document: Omit<Document, 'id'>,
  file: { readonly mime: string; readonly bytes: Buffer },
): void {
  // Numbered by count: after four documents comes `po-doc-5`. This stays unique only while
  // documents are appended and none is removed. The stored file shares the id, which is how a
  // document's link finds its bytes.
  const id = `po-doc-${documents.length + 1}`;
  storeFile(state, { id, ...file, readers: [] });
  documents.push({ id, ...document });
}
