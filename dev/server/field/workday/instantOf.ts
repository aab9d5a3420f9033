import { refuseFields } from '../../http/refuse';

/** A sent instant as the records keep it, so that instants compare as texts. */
export function instantOf(value: unknown, field: string): string {
  const ms = typeof value === 'string' ? Date.parse(value) : NaN;
  return Number.isNaN(ms) ? refuseFields([{ field, code: 'invalid' }]) : new Date(ms).toISOString();
}
