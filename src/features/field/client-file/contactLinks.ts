import { toLatinDigits } from '@/core/format/bidi';
import { phoneLinks } from '@/core/format/phoneLinks';

const LEAST_DIGITS = 8;

/** A number without a leading 0 is taken to begin with its country. */
function linksOf(number: string | null | undefined) {
  const digits = toLatinDigits(number ?? '')
    .replace(/\D/g, '')
    .replace(/^00/, '');
  return digits.length < LEAST_DIGITS ? null : phoneLinks(digits.startsWith('0') ? digits : `+${digits}`);
}

export function contactLinks(contact: { readonly phone?: string | null; readonly whatsapp?: string | null } | null) {
  const phone = linksOf(contact?.phone);
  return { tel: phone?.call ?? null, wa: linksOf(contact?.whatsapp)?.chat ?? phone?.chat ?? null };
}

/** Of another number the client's file would say that there is none. */
export const isCallable = (phone: string): boolean => contactLinks({ phone }).tel !== null;
