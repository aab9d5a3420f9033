import { withQuery } from '@/core/net/paths';

import { toLatinDigits } from './bidi';

/** A setting of the build: what stands before the number in a chat link. */
const CHAT_URL = process.env.EXPO_PUBLIC_CHAT_URL ?? 'https://wa.me/';

const INTERNATIONAL = /^(?:\+|00)(\d{8,15})$/;
/** Some lists keep the country without a plus. */
const IRAQI_MOBILE = /^(?:0|964)(7\d{9})$/;

export interface PhoneLinks {
  /** +9647701234567; null for a number whose country cannot be told. */
  readonly e164: string | null;
  readonly call: string | null;
  /** Only with `e164`: a guessed country would open a stranger's chat. */
  readonly chat: string | null;
}

/** Without a number the chat app asks to whom the text goes. */
export const chatLink = (e164: string | null, text?: string): string =>
  withQuery(CHAT_URL + (e164 ?? '').replace(/\D/g, ''), { text: text || null });

/** Of a number as somebody has written it down. */
export function phoneLinks(text: string | null | undefined): PhoneLinks {
  const dialled = toLatinDigits(text ?? '').replace(/[^\d+]/g, '');
  const mobile = IRAQI_MOBILE.exec(dialled)?.[1];
  const digits = mobile ? `964${mobile}` : INTERNATIONAL.exec(dialled)?.[1];
  const e164 = digits ? `+${digits}` : null;
  return { e164, call: /\d/.test(dialled) ? `tel:${e164 ?? dialled}` : null, chat: e164 && chatLink(e164) };
}
