import { withoutOverrides } from '@/core/format/bidi';
import type { Language } from '@/core/lang/i18n';

type Value = string | number | null | undefined;

const ENTITIES: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** A text as it may stand anywhere in HTML. All that enters a paper, a map or a page of a web view passes through here. */
export const esc = (value: Value): string =>
  withoutOverrides(String(value ?? '')).replace(/[&<>"']/g, (sign) => ENTITIES[sign] as string);

/** Escaped, and kept from reordering what stands around it. */
export const bdi = (value: Value): string => `<bdi>${esc(value)}</bdi>`;

const IMAGE = /^data:image\/(?:png|jpeg|svg\+xml);base64,[A-Za-z0-9+/=]+$/;

/** The address of a picture that is in the text itself; null for any other, which would have to be fetched. */
export const safeImg = (uri: string | null | undefined): string | null => (uri && IMAGE.test(uri) ? uri : null);

const ISOLATES = /[\u2066-\u2069]/g;
const LATIN_RUN = /[A-Za-z0-9][A-Za-z0-9 .,:/()+\-%·]*/g;
const RUN_END = /[\s.,:/+\-·]+$/;

/** Escaped; in Arabic the Latin words and the figures are isolated, without the punctuation that ends them. */
export function bdiHtml(text: string | null | undefined, lang: Language): string {
  const plain = (text ?? '').replace(ISOLATES, '');
  if (lang !== 'ar') return esc(plain);
  let html = '';
  let done = 0;
  for (const { 0: found, index } of plain.matchAll(LATIN_RUN)) {
    const run = found.replace(RUN_END, '');
    html += esc(plain.slice(done, index)) + bdi(run);
    done = index + run.length;
  }
  return html + esc(plain.slice(done));
}

const CODES: Readonly<Record<string, string>> = { '<': '\\u003c', '>': '\\u003e', '&': '\\u0026' };

/** Data for a script inside a page: no text in it can end the script. */
export const scriptJson = (value: unknown): string =>
  JSON.stringify(value).replace(/[<>&]/g, (sign) => CODES[sign] as string);
