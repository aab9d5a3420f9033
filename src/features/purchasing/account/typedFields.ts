import { toLatinDigits } from '@/core/format/bidi';

const CODE_LENGTH = 6;
const digitsOf = (text: string): string => toLatinDigits(text).replaceAll(/\D/g, '');

/** Cleaned before it is cut: the field's own limit would cut a pasted "123 456". */
export const cleanCode = (text: string): string => digitsOf(text).slice(0, CODE_LENGTH);
export const isCompleteCode = (code: string): boolean => code.length === CODE_LENGTH;

/** The id of a group begins with a minus. */
export const cleanChatId = (text: string): string => (text.trimStart().startsWith('-') ? '-' : '') + digitsOf(text);

export function notifyToggleError(channel: 'telegram' | 'email', value: string) {
  if (channel === 'telegram') return /^-?\d+$/.test(value) ? null : 'po.nf_need_chat_id';
  return /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(value.trim()) ? null : 'po.nf_need_email';
}
