import { isStillOf } from '@/core/feature/isStillOf';

/** How far one should be "by today" says nothing of a month that is over: the stored day may be of the last one. */
export function withoutPace<Data>(data: Data, receivedAt: string | null, now: number): Data {
  if (isStillOf('month', receivedAt, now)) return data;
  return JSON.parse(JSON.stringify(data, (name, value: unknown) => (name === 'expected_pct' ? null : value))) as Data;
}
