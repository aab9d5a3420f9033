/*
 * Translates call answers into metadata records and back. The builders give null for a kind they
 * do not cover, and the parsers accept unknown input and fall back to unanswered values. Product
 * lists are written here but not read back, as they are not part of the answers.
 */
import { type JsonRecord, listOf, recordOf, textOf, textOrEmpty, yesNoOf } from '@/core/feature/parse';

import {
  type CallKind,
  EMPTY_OUTLET_ANSWERS,
  type OutletAnswers,
  PHARMACY_MAX_RX_DOCTORS,
  type PharmacyAnswers,
} from './callForm';

// The answers as they travel in a visit's metadata. The team reports read these keys.

export function buildPharmacyMetadata(
  kind: CallKind,
  products: readonly string[],
  answers: PharmacyAnswers,
): JsonRecord | null {
  if (kind !== 'pharmacy') return null;
  // Doctors count only when the answer is yes. The names are then cut to the number of ids, so
  // "no" with two doctors still in the form writes two empty lists.
  const ids = answers.rxFromDoctors ? answers.rxDoctorIds.slice(0, PHARMACY_MAX_RX_DOCTORS) : [];
  return {
    pharmacy: {
      stock: [...products],
      stock_none: answers.stockNone && products.length === 0,
      ordered: answers.ordered,
      rx_from_doctors: answers.rxFromDoctors,
      rx_doctor_ids: ids,
      rx_doctor_names: answers.rxDoctorNames.slice(0, ids.length),
    },
  };
}

export function buildOutletMetadata(
  kind: CallKind,
  products: readonly string[],
  answers: OutletAnswers,
): JsonRecord | null {
  const { list2, trained, ordered } = answers;
  // "None" holds only for an empty list, which overrules a flag left on from before a product was
  // chosen.
  const none = answers.list1None && products.length === 0;
  if (kind === 'warehouse') return { warehouse: { stock: products, stock_none: none, running_out: list2, ordered } };
  if (kind !== 'beauty') return null;
  // The second list follows the same rule for beauty. A warehouse has no such flag.
  const sold = { sold: list2, sold_none: answers.list2None && list2.length === 0 };
  return { beauty: { used: products, used_none: none, ...sold, staff_trained: trained, ordered } };
}

export function parsePharmacyMetadata(metadata: unknown): PharmacyAnswers {
  const record = recordOf(recordOf(metadata)['pharmacy']);
  // Names are read with blanks kept, so that a blank one does not shift those after it onto the
  // wrong doctor.
  const [ids, names] = [listOf(record['rx_doctor_ids'], textOf), listOf(record['rx_doctor_names'], textOrEmpty)];
  return {
    stockNone: record['stock_none'] === true,
    ordered: yesNoOf(record['ordered']),
    rxFromDoctors: yesNoOf(record['rx_from_doctors']),
    rxDoctorIds: ids,
    rxDoctorNames: ids.map((_, at) => names[at] ?? ''),
  };
}

export function parseOutletMetadata(kind: CallKind, metadata: unknown): OutletAnswers {
  if (kind !== 'beauty' && kind !== 'warehouse') return EMPTY_OUTLET_ANSWERS;
  // The kind is also the key of its record, and each kind has its own names for the same fields.
  const [record, isBeauty] = [recordOf(recordOf(metadata)[kind]), kind === 'beauty'];
  return {
    list1None: record[isBeauty ? 'used_none' : 'stock_none'] === true,
    list2: listOf(record[isBeauty ? 'sold' : 'running_out'], textOf),
    list2None: isBeauty && record['sold_none'] === true,
    trained: isBeauty ? yesNoOf(record['staff_trained']) : null,
    ordered: yesNoOf(record['ordered']),
  };
}
