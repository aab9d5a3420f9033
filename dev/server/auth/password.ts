import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';

/** Far below what a real server takes: tests sign in hundreds of times. */
const COST = { N: 256, r: 8, p: 1 };

export function hashPassword(password: string): string {
  const salt = randomBytes(16);
  return `${salt.toString('hex')}.${scryptSync(password, salt, 32, COST).toString('hex')}`;
}

export function isPassword(password: string, hash: string): boolean {
  const [salt = '', key = ''] = hash.split('.');
  return timingSafeEqual(scryptSync(password, Buffer.from(salt, 'hex'), 32, COST), Buffer.from(key, 'hex'));
}
