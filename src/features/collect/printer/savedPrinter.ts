import { recordOf } from '@/core/feature/parse';
import { storage } from '@/core/storage/storage';
import { parseJson } from '@/core/storage/vault';
import type { Writable } from '@/platform/bluetooth/port';

import type { PaperWidth } from '../papers/receiptLines';
import type { PrintMode } from './receiptJob';

export type PrinterLink = Writable;

export interface SavedPrinter {
  readonly id: string;
  readonly name: string;
  readonly link: PrinterLink | null;
  readonly paper: PaperWidth;
  readonly mode: PrintMode;
}

/** In the shared store: the printer belongs to the phone, whoever signs in. */
const KEY = 'collect.printer.v1';

export function parsePrinter(text: string | undefined): SavedPrinter | null {
  const { id, name, link, paper, mode } = recordOf(parseJson(text));
  if (typeof id !== 'string' || !id || typeof name !== 'string') return null;
  const { service, characteristic, withoutResponse } = recordOf(link);
  const isLink = typeof service === 'string' && typeof characteristic === 'string';
  return {
    id,
    name,
    link: isLink ? { service, characteristic, withoutResponse: Boolean(withoutResponse) } : null,
    paper: paper === 58 ? 58 : 80,
    mode: mode === 'column' ? 'column' : 'raster',
  };
}

export function loadPrinter(): SavedPrinter | null {
  try {
    return parsePrinter(storage.getString(KEY));
  } catch {
    return null;
  }
}

export function savePrinter(printer: SavedPrinter | null): void {
  try {
    if (printer) storage.set(KEY, JSON.stringify(printer));
    else storage.remove(KEY);
  } catch {
    // it is only not remembered
  }
}
