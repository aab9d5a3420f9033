import { z } from 'zod';

import { createEmitter } from '@/core/async/emitter';
import { id, number, text, words } from '@/core/feature/members';
import type { SendEnd } from '@/core/feature/onlineWrite';
import type { WriteOutcome } from '@/core/feature/pathSource';
import { parserOf } from '@/core/feature/schema';
import type { TextKey } from '@/core/lang/i18n';

import { outcomeOf } from '../../data/targetsWrite';
import { confirmNext, previewNext } from './answers';
import type { TargetsOp } from './draft';
import { opRequest } from './opRequest';

const PreviewSchema = z.object({
  preview_token: id,
  rows: z.array(
    z.object({
      employee_id: id,
      name: words,
      team_leader_id: text,
      sku_code: id,
      before: number,
      after: number,
      action: text,
    }),
  ),
});
const parsePreview = parserOf(PreviewSchema);

/** What a change would do: a row for each person and product. */
export type TargetsPreview = z.output<typeof PreviewSchema>;

export const isChange = ({ action }: TargetsPreview['rows'][number]): boolean =>
  action !== 'unchanged' && action !== 'skip_filled';

export const changedPeople = ({ rows }: TargetsPreview): string[] => [
  ...new Set(rows.filter(isChange).map(({ employee_id: employee }) => employee)),
];

export interface ReviewState {
  readonly status: 'previewing' | 'ready' | 'saving' | 'saved';
  readonly preview: TargetsPreview | null;
  readonly error: TextKey | null;
  /** Of the refusal: who would be left with too little. */
  readonly floor: unknown;
  readonly offline: boolean;
  /** Somebody changed the same targets meanwhile, so this is a new preview. */
  readonly refreshed: boolean;
}

/** A confirmation that may have been saved goes again under the same UUID, so that it saves once. */
interface SaveAttempt {
  readonly uuid: string;
  readonly key: string;
  readonly retry: boolean;
}

const bodyKey = (body: object): string => JSON.stringify(body);

const attemptUuid = (last: SaveAttempt | null, key: string, make: () => string): string =>
  last?.retry && last.key === key ? last.uuid : make();

interface Ports {
  readonly op: TargetsOp;
  readonly brandId: string;
  readonly period: string;
  /** Works out what the change would do, and changes nothing. */
  preview(path: string, body: object): Promise<WriteOutcome>;
  /** Null when nobody waits for the answer any more. */
  save(path: string, body: object): Promise<SendEnd | null>;
  newUuid(): string;
}

const START: ReviewState = {
  status: 'previewing',
  preview: null,
  error: null,
  floor: null,
  offline: false,
  refreshed: false,
};

/** The review of one change: what it would do, and then one request that does it. */
export function createReview({ op, brandId, period, newUuid, ...server }: Ports) {
  const changes = createEmitter();
  let state = START;
  let last: SaveAttempt | null = null;

  function set(next: Partial<ReviewState>): void {
    state = { ...state, ...next };
    changes.emit();
  }

  async function preview(refreshed = false): Promise<void> {
    // the old token must not be sent meanwhile
    set({ ...START, refreshed });
    const { path, body } = opRequest(op, brandId, period, { dry_run: true });
    const next = previewNext(await server.preview(path, body), parsePreview);
    if (next.kind === 'ready') set({ status: 'ready', preview: next.result });
    else if (next.kind === 'offline') set({ status: 'ready', offline: true });
    else set({ status: 'ready', error: next.key, floor: next.floor ?? null });
  }

  return {
    subscribe: changes.on,
    state: (): ReviewState => state,
    preview: (): Promise<void> => preview(),
    /** Answers with the preview that was saved. */
    async confirm(): Promise<TargetsPreview | null> {
      const { preview: shown, status } = state;
      if (!shown || status !== 'ready') return null;
      const sending = { dry_run: false, preview_token: shown.preview_token };
      const key = bodyKey(opRequest(op, brandId, period, sending).body);
      const uuid = attemptUuid(last, key, newUuid);
      const { path, body } = opRequest(op, brandId, period, { ...sending, client_uuid: uuid });
      set({ status: 'saving', error: null, floor: null, offline: false });
      const end = await server.save(path, body);
      if (!end) return null;
      const next = confirmNext(outcomeOf(end));
      last = null;
      switch (next.kind) {
        case 'saved':
          set({ status: 'saved' });
          return shown;
        case 'repreview':
          await preview(true);
          return null;
        case 'offline':
          last = { uuid, key, retry: true };
          set({ status: 'ready', offline: true });
          return null;
        default:
          last = { uuid, key, retry: next.retry };
          set({ status: 'ready', error: next.key, floor: next.floor ?? null });
          return null;
      }
    },
  };
}
