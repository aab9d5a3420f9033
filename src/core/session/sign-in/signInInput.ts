import { toLatinDigits } from '@/core/format/bidi';

/** Marks that a paste brings along and nobody sees: joiners, direction marks, soft hyphens. */
const INVISIBLE = /[\u200B-\u200F\u202A-\u202E\u2066-\u2069\uFEFF\u00AD]/g;
const BLANKS = /\s+/g;

const visible = (text: string) => text.replace(INVISIBLE, '');

/** A phone number as it is sent and compared. */
export const foldDigits = (text: string): string => toLatinDigits(visible(text)).replace(BLANKS, '');

/** What a password field keeps. Only a paste loses the blanks around it: a typed one may belong to the password. */
export function cleanPassword(previous: string, typed: string): string {
  const text = visible(typed);
  return text.length > previous.length + 1 ? text.trim() : text;
}

const PASSWORD = /(?:password|كلمة\s*(?:ال)?(?:مرور|السر)|الرمز\s*السري)\s*[:：]\s*`*\s*([^\s`]+)/i;
const TEMPORARY_PASSWORD = /\b[A-Z2-9]{4}(?:-[A-Z2-9]{4}){3}\b/;
const PHONE = /(?:user\s*name|phone|اسم\s*المستخدم|رقم\s*(?:ال)?هاتف)\s*[:：]\s*([+\d٠-٩۰-۹][\d٠-٩۰-۹ -]{6,})/i;

/** The message in which HR sends somebody's phone number and password, pasted whole into one of the two fields. */
export function parseLoginMessage(message: string): { phone: string | null; password: string } | null {
  const text = visible(message);
  if (!/[\n:：]/.test(text)) return null;
  const password = PASSWORD.exec(text)?.[1] ?? TEMPORARY_PASSWORD.exec(text)?.[0];
  return password ? { phone: PHONE.exec(text)?.[1]?.trim() ?? null, password } : null;
}

/** Whether two ways of writing a phone number mean the same one: "+964 770 …" and "0770…". */
export function isSamePhone(one: string, other: string): boolean {
  const national = (phone: string) =>
    foldDigits(phone)
      .replace(/\D/g, '')
      .replace(/^(00)?964/, '')
      .replace(/^0/, '');
  return national(one) !== '' && national(one) === national(other);
}
