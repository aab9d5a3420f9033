import { isRecord, type JsonRecord, textOf } from '@/core/sync/record';

/** The audience of card sessions' tokens. */
export const CARD_AUDIENCE = 'tarvo-app';

export type SessionKind = 'card' | 'legacy';

/** `atob` skips blanks, which have no place in a token. */
const FOREIGN = /[^A-Za-z0-9+/]/;

function decodeBase64Url(text: string): Uint8Array {
  const base64 = text.replace(/=.*/s, '').replaceAll('-', '+').replaceAll('_', '/');
  if (FOREIGN.test(base64)) throw new Error('not_base64');
  return Uint8Array.from(atob(base64), (character) => character.charCodeAt(0));
}

/** The claims of a token. Its signature is the server's to check. */
export function jwtPayload(token: string | null | undefined): JsonRecord | null {
  const [, payload = '', ...rest] = token?.split('.') ?? [];
  if (rest.length !== 1) return null;
  try {
    const claims: unknown = JSON.parse(new TextDecoder('utf-8', { fatal: true }).decode(decodeBase64Url(payload)));
    return isRecord(claims) ? claims : null;
  } catch {
    return null;
  }
}

export function employeeIdFromAccessToken(token: string | null | undefined): string | null {
  const { sub, aud } = jwtPayload(token) ?? {};
  const forCards = aud === CARD_AUDIENCE || (Array.isArray(aud) && aud.includes(CARD_AUDIENCE));
  return forCards ? textOf(sub) : null;
}

export function repIdFromAccessToken(token: string | null | undefined): string | null {
  const user = jwtPayload(token)?.['app_user'];
  return isRecord(user) ? textOf(user['rep_id']) : null;
}

export const tokenOwnerId = (token: string, kind: SessionKind | null): string | null =>
  kind === 'card' ? employeeIdFromAccessToken(token) : repIdFromAccessToken(token);

/** In epoch milliseconds. */
export function accessTokenExpiry(token: string | null | undefined): number | null {
  const exp = jwtPayload(token)?.['exp'];
  return typeof exp === 'number' && Number.isFinite(exp) ? exp * 1000 : null;
}

type MintedToken =
  | { readonly action: 'install'; readonly verified: boolean }
  | { readonly action: 'fail_closed'; readonly reason: 'token_user_mismatch'; readonly tokenUserId: string };

/** A new token may be used unless it names somebody else. */
export function verifyMintedToken(ids: { expectedUserId: string | null; tokenUserId: string | null }): MintedToken {
  const { expectedUserId, tokenUserId } = ids;
  if (!expectedUserId || !tokenUserId) return { action: 'install', verified: false };
  if (expectedUserId === tokenUserId) return { action: 'install', verified: true };
  return { action: 'fail_closed', reason: 'token_user_mismatch', tokenUserId };
}
