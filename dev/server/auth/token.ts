import { createHmac, randomBytes } from 'node:crypto';

export const AUDIENCE = 'tarvo-app';

/** A new key each run: tokens of an earlier run mean nothing. */
const KEY = randomBytes(32);

interface Claims {
  readonly sub?: string;
  readonly aud?: string;
  /** Sessions of older app versions name the employee here. */
  readonly app_user?: { readonly rep_id: string };
  /** Seconds. */
  readonly exp: number;
  readonly sid: string;
}

const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url');
const sign = (text: string) => createHmac('sha256', KEY).update(text).digest('base64url');

export function mintToken(claims: Claims): string {
  const text = `${encode({ alg: 'HS256', typ: 'JWT' })}.${encode(claims)}`;
  return `${text}.${sign(text)}`;
}

/** The claims of a token that this process signed, expired or not. */
export function readToken(token: string): Claims | undefined {
  const [head = '', payload = '', signature] = token.split('.');
  if (signature !== sign(`${head}.${payload}`)) return undefined;
  return JSON.parse(Buffer.from(payload, 'base64url').toString()) as Claims;
}
