/*
 * Finds the phone and chat number under which an employee reaches HR, and turns them into links. A
 * contact from the cache is used while it is less than a day old; otherwise the server is asked,
 * and its usable answer is stored with the time. When the server gives none, an outdated cached
 * contact comes next and the number of the build last.
 */
import { recordOf, trimmedOf } from '@/core/feature/parse';
import { phoneLinks } from '@/core/format/phoneLinks';
import { storage } from '@/core/storage/storage';

import { appAuthFetch } from '../tokens/appAuth';

/** Where employees get help with their password. */
interface HrContact {
  readonly hr_phone: string | null;
  readonly hr_whatsapp: string | null;
}

export interface HrLinks {
  readonly call: string | null;
  readonly whatsapp: string | null;
}

export const HR_CACHE_KEY = 'auth.hr_contact.v1';
export const HR_CACHE_MS = 86_400_000;
const FETCH_MS = 8000;

/** A setting of the build: the number for phones that have never reached the server. */
const HR_PHONE = process.env.EXPO_PUBLIC_HR_PHONE ?? '+9647701000130';

export const HR_FALLBACK: HrContact = { hr_phone: HR_PHONE, hr_whatsapp: HR_PHONE };

/**
 * One number is enough for a contact; with neither, null lets the caller go on to its next source.
 */
function contactIn(record: unknown): HrContact | null {
  const { hr_phone: phone, hr_whatsapp: chat } = recordOf(record);
  const contact = { hr_phone: trimmedOf(phone), hr_whatsapp: trimmedOf(chat) };
  return contact.hr_phone || contact.hr_whatsapp ? contact : null;
}

function readCache(): { contact: HrContact | null; at: number } | null {
  try {
    const record = JSON.parse(storage.getString(HR_CACHE_KEY) ?? '{}') as { at?: unknown };
    return typeof record.at === 'number' ? { contact: contactIn(record), at: record.at } : null;
  } catch {
    return null;
  }
}

function writeCache(contact: HrContact, at: number): void {
  try {
    storage.set(HR_CACHE_KEY, JSON.stringify({ ...contact, at }));
  } catch {
    // the server is asked again the next time
  }
}

/** Never fails: somebody who cannot sign in must still reach HR. */
export async function getHrContact(now: () => number = Date.now): Promise<HrContact> {
  const cached = readCache();
  const age = cached ? now() - cached.at : HR_CACHE_MS;
  // A negative age means that the clock was set back after the record was written. The server is
  // asked then, as the record could otherwise count as fresh for much longer than a day.
  if (cached?.contact && age >= 0 && age < HR_CACHE_MS) return cached.contact;
  const { status, body } = await appAuthFetch('/config', { method: 'GET', timeoutMs: FETCH_MS });
  const contact = status >= 200 && status < 300 ? contactIn(body) : null;
  if (contact) writeCache(contact, now());
  // The copy keeps callers from changing the shared fallback.
  return contact ?? cached?.contact ?? { ...HR_FALLBACK };
}

export const hrLinks = ({ hr_phone: phone, hr_whatsapp: chat }: HrContact): HrLinks => ({
  call: phoneLinks(phone).call,
  whatsapp: phoneLinks(chat).chat,
});
