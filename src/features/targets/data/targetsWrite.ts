import type { OnlineWrite, SendEnd } from '@/core/feature/onlineWrite';
import type { WriteMethod, WriteOptions, WriteOutcome } from '@/core/feature/pathSource';
import type { SalesSource } from '@/features/sales/source';

/** A target or a setting. It says what is to hold, so the same once more does no harm. */
export const targetsWrite = <Body extends object>(
  source: Pick<SalesSource, 'write'>,
  method: WriteMethod,
  path: string,
  body: Body,
  options?: WriteOptions,
): OnlineWrite<Body> => ({
  method,
  path,
  body,
  repeat: 'harmless',
  via: (...write) => source.write(...write, options),
});

/** For pages that tell in words of their own what became of it. */
export const outcomeOf = (end: SendEnd): WriteOutcome =>
  'failure' in end ? end.failure : { kind: 'ok', body: end.answer };
