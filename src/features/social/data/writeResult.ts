import { type Failure, localFailure } from '@/core/feature/failureOf';
import type { WriteOutcome } from '@/core/feature/pathSource';

export type SocialWriteResult<Data> = { readonly kind: 'done'; readonly data: Data } | Failure;

export async function toResult<Data>(
  writing: Promise<WriteOutcome>,
  read: (body: unknown) => Data | null,
): Promise<SocialWriteResult<Data>> {
  const outcome = await writing;
  if (outcome.kind !== 'ok') return outcome;
  const data = read(outcome.body);
  return data === null ? localFailure('error', 'bad_reply', true) : { kind: 'done', data };
}

/** For a write whose answer says nothing more than that it worked. */
export const anyAnswer = () => ({});

/** The desk is not this employee's, or not any more: the screen leaves without a word. */
export const isHidden = ({ kind }: { readonly kind: string }): boolean =>
  kind === 'gated' || kind === 'not_served' || kind === 'forbidden';
