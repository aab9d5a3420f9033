import { addMonths, type Span, spanOf } from '../../company/calendar';

/** In percent with one decimal; null where nothing was there before. */
export const changePct = (now: number, before: number): number | null =>
  before ? Math.round((1000 * (now - before)) / Math.abs(before)) / 10 : null;

function yearBefore(day: string): string {
  const month = addMonths(day, -12);
  const [same, last] = [month + day.slice(7), spanOf(month).to];
  return same < last ? same : last;
}

/** The same days a year earlier. */
export const spanLastYear = ({ from, to }: Span): Span => ({ from: yearBefore(from), to: yearBefore(to) });
