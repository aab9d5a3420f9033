import { oneOf } from '@/core/feature/parse';

import { toBase64 } from './toBase64';

/** The largest PDF that is shown: 15 MiB. */
export const MAX_PDF_BYTES = 15_728_640;
const MAX_TEXT = 512;
const MAX_PAGES = 10_000;

const GESTURES = ['ready', 'tap', 'scroll'] as const;
const ERRORS = ['load_failed', 'render_failed', 'password', 'empty', 'no_library'] as const;
export type PdfPageError = (typeof ERRORS)[number];

/** What the viewer's page tells the app. */
export type PdfPageMessage =
  | { readonly type: (typeof GESTURES)[number] }
  /** Page `n` of `of` is drawn. */
  | { readonly type: 'rendered'; readonly n: number; readonly of: number }
  | { readonly type: 'error'; readonly code: PdfPageError };

/** The document for the page; null for an empty one and for one that is too large. */
export function loadMessage(bytes: Uint8Array): string | null {
  if (bytes.length === 0 || bytes.length > MAX_PDF_BYTES) return null;
  return `{"type":"load","base64":"${toBase64(bytes)}"}`;
}

function parsed(text: unknown): Readonly<Record<string, unknown>> | null {
  if (typeof text !== 'string' || text.length > MAX_TEXT) return null;
  try {
    const value: unknown = JSON.parse(text);
    return typeof value === 'object' ? (value as Readonly<Record<string, unknown>> | null) : null;
  } catch {
    return null;
  }
}

const isCount = (value: unknown, max: number): value is number =>
  Number.isInteger(value) && (value as number) >= 1 && (value as number) <= max;

/** Null for whatever the page should not have sent. */
export function parsePageMessage(text: unknown): PdfPageMessage | null {
  const message = parsed(text);
  if (!message) return null;
  const gesture = oneOf(message['type'], GESTURES);
  if (gesture) return Object.keys(message).length === 1 ? { type: gesture } : null;
  const { type, n, of, code } = message;
  if (type === 'rendered') return isCount(of, MAX_PAGES) && isCount(n, of) ? { type, n, of } : null;
  const error = type === 'error' ? oneOf(code, ERRORS) : null;
  return error && { type: 'error', code: error };
}
