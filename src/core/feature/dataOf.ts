import { reportError } from '@/core/report/report';

/** The same function at every render. Null: the body cannot be read. */
export type Parser<Data> = (body: unknown) => Data | null;

/** What a parser makes of a body. One that throws costs its own page, and not the app. */
export function dataOf<Data>(parse: Parser<Data>, body: unknown): Data | null {
  try {
    return parse(body) ?? null;
  } catch (error) {
    reportError(error, { where: 'parse' });
    return null;
  }
}
