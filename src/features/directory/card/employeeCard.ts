import { isRecord, textOf, trimmedOf, wordsOf } from '@/core/feature/parse';
import { baghdadDay } from '@/core/format/days';
import type { BilingualName } from '@/core/format/names';
import { servers } from '@/core/net/servers';

import { httpsOnly } from '../colleagues';

/** As the server sends it, and as the phone keeps it. */
export interface EmployeeCard {
  readonly employee_code: string | null;
  readonly name: BilingualName;
  readonly job_title: BilingualName | null;
  readonly photo_url: string | null;
  /** The employee's public page. */
  readonly qr_payload: string | null;
  /** The last Baghdad day on which it counts. */
  readonly valid_until: string | null;
}

const PUBLIC_CARDS = `https://${servers.website.replace(/^https?:\/\/|\/$/g, '')}/c/`;

/** Only a card page of the company's own site is ever drawn as a code, or shared. */
export function publicLink(text: unknown): string | null {
  const link = trimmedOf(text);
  return link?.startsWith(PUBLIC_CARDS) && /^[A-Za-z\d][\w.~-]{0,127}$/.test(link.slice(PUBLIC_CARDS.length))
    ? link
    : null;
}

function lastDay(value: unknown): string | null {
  if (typeof value !== 'string') return null;
  if (/^\d{4}-\d\d-\d\d$/.test(value)) return value;
  const instant = Date.parse(value);
  return Number.isNaN(instant) ? null : baghdadDay(instant);
}

export function parseCard(value: unknown): EmployeeCard | null {
  if (!isRecord(value)) return null;
  const name = wordsOf(value['name']);
  return (
    name && {
      employee_code: textOf(value['employee_code']),
      name,
      job_title: wordsOf(value['job_title']),
      photo_url: httpsOnly(value['photo_url']),
      qr_payload: publicLink(value['qr_payload']),
      valid_until: lastDay(value['valid_until']),
    }
  );
}

/** `none`: the employee has no card yet. Null: the answer cannot be read. */
export function readCardAnswer(body: unknown): { card: EmployeeCard } | { none: string | null } | null {
  const isWrapped = isRecord(body) && 'card' in body;
  if (isWrapped && body['card'] === null) return { none: textOf(body['reason']) };
  const card = parseCard(isWrapped ? body['card'] : body);
  return card && { card };
}
