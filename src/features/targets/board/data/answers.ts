/*
 * Turns the outcome of a write into the next step of a review. previewNext reads the answer to a
 * dry run and confirmNext the answer to the real save; both take the wording of a refusal from
 * `refusal` and pass on the floor details when there are any. Nothing is kept here: the caller
 * holds the state and acts on the returned `kind`.
 */
import type { WriteOutcome } from '@/core/feature/pathSource';
import type { TextKey } from '@/core/lang/i18n';
import { V2_COPY } from '@/features/sales/targetsV2';

// What the server's answers mean for a review.

type Refused = Exclude<WriteOutcome, { readonly kind: 'ok' }>;

/** Present, even as an empty list, when the targets would be worth too little. */
const floorOf = ({ details }: Refused) => ('floor' in details ? { floor: details['floor'] } : {});

export function refusal(answer: Refused): TextKey {
  const has = (code: string) => answer.fields.some((field) => field.code === code);
  switch (answer.kind) {
    case 'invalid':
      // Checked before the field codes, so a floor refusal keeps its own message even if fields
      // are reported too.
      if ('floor' in answer.details) return V2_COPY.belowFloorError;
      if (has('in_past')) return 'team_targets.error_in_past';
      return has('same_period') ? 'team_targets.error_same_period' : 'team_targets.error_save';
    case 'forbidden':
      return 'team_targets.error_forbidden';
    case 'not_found':
      return 'team_targets.error_not_found';
    default:
      return 'team_targets.error_save';
  }
}

interface Problem {
  readonly kind: 'error';
  readonly key: TextKey;
  readonly floor?: unknown;
}

export type PreviewOutcome<Preview> =
  | { readonly kind: 'ready'; readonly result: Preview }
  | { readonly kind: 'offline' }
  | Problem;

export function previewNext<Preview>(
  answer: WriteOutcome,
  parse: (body: unknown) => Preview | null,
): PreviewOutcome<Preview> {
  if (answer.kind === 'ok') {
    const result = parse(answer.body);
    return result ? { kind: 'ready', result } : { kind: 'error', key: 'team_targets.error_preview' };
  }
  if (answer.kind === 'offline' || answer.kind === 'gated') return { kind: 'offline' };
  const key = refusal(answer);
  // The general save message would mislead here, as nothing was being saved; the specific reasons
  // stay as they are.
  return {
    kind: 'error',
    key: key === 'team_targets.error_save' ? 'team_targets.error_preview' : key,
    ...floorOf(answer),
  };
}

/** `retry`: it may have been saved, so the same change goes again under the same UUID. */
export type ConfirmOutcome =
  | { readonly kind: 'saved' | 'repreview' | 'offline' }
  | (Problem & { readonly retry: boolean });

export function confirmNext(answer: WriteOutcome): ConfirmOutcome {
  // Must come before the switch: a write without an answer may have gone through, and only `retry:
  // true` makes the review reuse its UUID.
  if (answer.kind !== 'ok' && answer.unanswered) return { kind: 'error', key: 'sync.write_unsure', retry: true };
  switch (answer.kind) {
    case 'ok':
      return { kind: 'saved' };
    case 'offline':
    case 'gated':
      return { kind: 'offline' };
    case 'conflict':
      if (answer.details['reason'] === 'preview_stale') return { kind: 'repreview' };
      return { kind: 'error', key: 'team_targets.error_save', retry: false };
    default:
      // Only the kind `error` is retried under the same UUID; a plain refusal gets a new one.
      return { kind: 'error', key: refusal(answer), retry: answer.kind === 'error', ...floorOf(answer) };
  }
}
