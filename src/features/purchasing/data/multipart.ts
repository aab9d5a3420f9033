import { sumOf } from '@/core/format/sumOf';

export interface UploadFile {
  readonly name: string;
  readonly mime: string;
  readonly bytes: Uint8Array;
}

export interface UploadTarget {
  readonly entityType: 'task' | 'po';
  readonly entityId: string;
}

type Field = readonly [name: string, value: string];

export const uploadFields = (target: UploadTarget, documentType: string, subtype?: string): Field[] => [
  ['entity_type', target.entityType],
  ['entity_id', target.entityId],
  ['document_type', documentType],
  ...(subtype ? [['document_subtype', subtype] as const] : []),
];

/** Texts are written as UTF-8. */
export function joinBytes(pieces: readonly (string | Uint8Array)[]): Uint8Array {
  const encoder = new TextEncoder();
  const parts = pieces.map((piece) => (typeof piece === 'string' ? encoder.encode(piece) : piece));
  const all = new Uint8Array(sumOf(parts, ({ length }) => length));
  let at = 0;
  for (const part of parts) {
    all.set(part, at);
    at += part.length;
  }
  return all;
}

export const inHeader = (text: string): string => text.replaceAll(/["\\\r\n]/g, '_');
const newBoundary = (): string =>
  `----tarvo${Math.random().toString(36).slice(2)}${Math.random().toString(36).slice(2)}`;

/** By hand: the phone's `FormData` takes the address of a file, but no bytes. */
export function buildMultipart(fields: readonly Field[], file: UploadFile, boundary = newBoundary()) {
  const head = (name: string) => `--${boundary}\r\nContent-Disposition: form-data; name="${inHeader(name)}"`;
  const body = joinBytes([
    ...fields.map(([name, value]) => `${head(name)}\r\n\r\n${value}\r\n`),
    `${head('file')}; filename="${inHeader(file.name)}"\r\nContent-Type: ${inHeader(file.mime)}\r\n\r\n`,
    file.bytes,
    `\r\n--${boundary}--\r\n`,
  ]);
  return { body, contentType: `multipart/form-data; boundary=${boundary}` };
}
