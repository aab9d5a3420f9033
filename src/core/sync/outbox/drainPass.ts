import { deadline } from '@/core/async/deadline';
import { messageOf } from '@/core/report/errorText';
import { reportError } from '@/core/report/report';
import type { SessionSnapshot, sessionStillCurrent } from '@/core/session/sessionSnapshot';
import { TERMINAL_CODES } from '@/core/session/tokens/terminal';
import type { Clock } from '@/platform/clock/clock';

import { classifyDependencies, type OutboxStatus } from '../policy';
import type { createOutbox, OutboxOperation, OutboxRow } from './outbox';
import { type BffOutcome, TRANSIENT_PREFIX } from './outcome';
import { comesBack, dueAt } from './retryTimes';
import { announceRowDone } from './rowDone';
import { createOutcomeRecorder, outcomeOf, type RecorderPorts, type RowOutcome } from './rowOutcome';
import { createLanes, parallelKey, subjectOf } from './sendOrder';
import type { SyncHandler } from './syncHandler';

export interface DrainSummary {
  processed: number;
  done: number;
  failed: number;
  /** Left for a later pass. */
  skipped: number;
  /** No network was found, or lost on the way. */
  offline: boolean;
}

/** Why a pass sends nothing more. */
type Stop = 'offline' | 'refused' | 'must_change_pw' | 'session_changed' | 'broken';

/** One way through the queue. */
interface Pass {
  readonly ownerId: string;
  readonly session: SessionSnapshot;
  readonly summary: DrainSummary;
  /** One time for all rows. */
  readonly now: number;
  /** The app API takes nothing from this employee now. */
  readonly holdsBff: boolean;
  /** What later rows must not be sent about, since an earlier one is still to go. */
  readonly stuck: Set<string>;
  readonly lanes: ReturnType<typeof createLanes>;
  /** When the next row is due, in epoch milliseconds. */
  nextAt: number;
  /** Why the last row that died did so. */
  error: string | null;
  stop: Stop | null;
  /** The next row, claimed together with the success of the one before it. */
  ahead: OutboxRow | null;
}

export type PassResult = Readonly<Pick<Pass, 'nextAt' | 'error' | 'stop'>>;

interface HandlerOptions {
  /** Rows with the same answer never overtake each other. If not given: those of one `client_uuid`. */
  readonly subjectOf?: (row: OutboxRow) => string;
  /** Sends a file, which may take minutes: after a while the rows behind it go on. */
  readonly isFile?: boolean;
}

export interface PassPorts extends RecorderPorts {
  clock: Clock;
  outbox: RecorderPorts['outbox'] & Pick<ReturnType<typeof createOutbox>, 'claimOutbox' | 'getOutbox' | 'listOutbox'>;
  expireBffRows(nowMs: number, ownerId: string): number;
  sessionStillCurrent: typeof sessionStillCurrent;
  offlineOwnedBy(userId: string | null): boolean;
  isViewingAs(): boolean;
  /** Whether the app API takes this employee's changes now. */
  bffIsOpen(): boolean;
  /** Looks at the network again. */
  recheck(): Promise<boolean>;
  /** A row has another status. */
  rowChanged(): void;
  /** A slow file has come to its end, perhaps after its pass. */
  fileEnded(): void;
}

const SLOW_FILE_MS = 10_000;
/** So often a row may get no answer from a network that works. */
const SILENCES = 3;

function stopFor(outcome: RowOutcome): Stop | null {
  switch (outcome.action) {
    case 'offline':
      return 'offline';
    case 'pause_drain':
      return 'must_change_pw';
    case 'terminal': // whoever listens for the end of the session has heard of it
      return TERMINAL_CODES.has(outcome.error) ? 'session_changed' : 'refused';
    default:
      return null;
  }
}

/** Sends what waits in the queue, in its order. Only one pass may run at a time. */
export function createDrainPass(ports: PassPorts) {
  const { clock, outbox } = ports;
  const recordOutcome = createOutcomeRecorder(ports);
  const handlers = new Map<OutboxOperation, HandlerOptions & { readonly send: SyncHandler }>();
  let accepts: ((row: OutboxRow) => boolean) | null = null;
  /** Rows that are being sent, also by an earlier pass. */
  const underway = new Set<string>();
  let slowFile: Promise<void> | null = null;
  const silences = new Map<string, number>();
  const unhandled = new Set<OutboxOperation>();

  const subject = (row: OutboxRow) => (handlers.get(row.operation)?.subjectOf ?? subjectOf)(row);

  function statusOf(id: string): OutboxStatus | null {
    const row = outbox.getOutbox(id);
    // what needs a file must not die of the bad line on which the file was given up for today
    return row && (comesBack(row) ? 'pending' : row.status);
  }

  /**
   * No answer: either the network is gone, and everything waits, or nobody answers to this one row, and it must not hold
   * up the others for ever.
   */
  async function explainSilence(row: OutboxRow, outcome: RowOutcome & BffOutcome): Promise<RowOutcome> {
    if (!(await ports.recheck())) {
      silences.clear();
      return outcome;
    }
    const times = (silences.get(row.id) ?? 0) + 1;
    silences.set(row.id, times);
    return times < SILENCES ? outcome : { action: 'transient', error: outcome.error };
  }

  /**
   * Every commit waits for the disk, and this makes it one a row instead of two. No tap comes between this claim and the
   * sending, so a row can be taken back for as long as without it.
   */
  function claimAhead(next: OutboxRow, pass: Pass): void {
    const isPlain = next.status === 'pending' && !next.depends_on && handlers.has(next.operation);
    if (!isPlain || handlers.get(next.operation)?.isFile || !ports.sessionStillCurrent(pass.session)) return;
    try {
      if (!isHeldBack(next, pass)) pass.ahead = outbox.claimOutbox(next.id, pass.ownerId);
    } catch {
      // it fails again in its own turn, where that undoes nobody's success
    }
  }

  function settle(row: OutboxRow, outcome: RowOutcome, pass: Pass, next?: OutboxRow): void {
    const status = recordOutcome(row, outcome, pass.ownerId, next && (() => claimAhead(next, pass)));
    if (status === 'done') pass.summary.done++;
    if (status === 'failed') pass.summary.failed++;
    pass.stop ??= stopFor(outcome);
    if (pass.stop === 'offline') pass.summary.offline = true;
    if (status === 'done') return announceRowDone(row);
    const left = outbox.getOutbox(row.id);
    if (left) holdLine(left, pass);
  }

  async function runRow(row: OutboxRow, send: SyncHandler, pass: Pass, next?: OutboxRow): Promise<void> {
    underway.add(row.id);
    pass.summary.processed++;
    try {
      const heard = await outcomeOf(send, row, pass.ownerId, clock.now);
      if (heard.action !== 'offline') silences.delete(row.id);
      const outcome = heard.action === 'offline' ? await explainSilence(row, heard) : heard;
      // the employee's rows are gone from here; where they are not, the next pass sends this one again
      if (!ports.offlineOwnedBy(pass.ownerId) || ports.isViewingAs()) pass.stop ??= 'session_changed';
      else settle(row, outcome, pass, next);
    } finally {
      underway.delete(row.id);
      ports.rowChanged();
    }
  }

  /** Until the row is sent, nothing later about the same thing is. */
  function holdLine(row: OutboxRow, pass: Pass): void {
    if (row.status !== 'pending' && row.status !== 'parked' && !comesBack(row)) return;
    pass.stuck.add(subject(row));
    const due = row.status === 'pending' ? dueAt(row, clock.now()) : 0;
    if (due > pass.now) pass.nextAt = Math.min(pass.nextAt, due);
  }

  function isHeldBack(row: OutboxRow, pass: Pass): boolean {
    if (accepts?.(row) === false || (row.kind === 'bff' && pass.holdsBff)) return true;
    if (dueAt(row, pass.now) <= pass.now && !pass.stuck.has(subject(row))) return false;
    holdLine(row, pass);
    return true;
  }

  /** Its rows would wait for ever, and nobody would know why. */
  function reportUnhandled(operation: OutboxOperation): void {
    if (unhandled.has(operation)) return;
    unhandled.add(operation);
    reportError(new Error(`no handler for ${operation}`), { where: 'outbox' });
  }

  function bury(row: OutboxRow, reason: string, pass: Pass): void {
    outbox.updateOutboxFields(row.id, { status: 'failed', last_error: reason }, pass.ownerId);
    pass.summary.failed++;
    pass.error = reason;
    console.warn(`[sync-engine] dead-lettered ${row.operation} ${row.id}: ${reason}`);
    ports.rowChanged();
  }

  async function waitForFile(sending: Promise<void>): Promise<void> {
    const isSlow = await deadline(
      sending.then(() => false),
      SLOW_FILE_MS,
      () => true,
      clock,
    );
    if (!isSlow) return;
    slowFile = sending
      .catch((error: unknown) => console.warn('[sync-engine] file not recorded:', messageOf(error)))
      .finally(() => {
        slowFile = null;
        ports.fileEnded();
      });
  }

  async function step(row: OutboxRow, lane: string | null, pass: Pass, next?: OutboxRow): Promise<void> {
    const skip = () => void pass.summary.skipped++;
    const { ahead } = pass;
    pass.ahead = null;
    if (!ahead && isHeldBack(row, pass)) return skip();
    const needs = classifyDependencies(row.depends_on, statusOf);
    if (needs.state === 'dead') return bury(row, needs.reason, pass);
    const handler = handlers.get(row.operation);
    if (!handler) reportUnhandled(row.operation);
    if (needs.state === 'waiting' || !handler || (handler.isFile && slowFile)) return skip();
    const claimed = ahead ?? outbox.claimOutbox(row.id, pass.ownerId);
    if (!claimed) return undefined;

    // the pass may be far ahead when a file or a row in a lane ends
    const sending = runRow(claimed, handler.send, pass, lane || handler.isFile ? undefined : next);
    if (!lane) return handler.isFile ? waitForFile(sending) : sending;
    const safe = sending.catch((error: unknown) => {
      pass.stop ??= 'broken';
      console.warn('[sync-engine] parallel send failed:', messageOf(error));
    });
    return pass.lanes.add(lane, safe);
  }

  /** The owner's rows, after what was cut off in the middle of sending was put back. */
  function readQueue(ownerId: string): readonly OutboxRow[] {
    for (const { id } of outbox.listOutbox('inflight'))
      if (!underway.has(id)) outbox.unclaimOutbox(id, ownerId, `${TRANSIENT_PREFIX}cut_off`);
    try {
      ports.expireBffRows(clock.now(), ownerId);
    } catch {
      // they expire with the next pass
    }
    return outbox.listOutbox();
  }

  return {
    readQueue,
    async run(
      rows: readonly OutboxRow[],
      { session, ownerId }: Pick<Pass, 'session' | 'ownerId'>,
      summary: DrainSummary,
    ): Promise<PassResult> {
      const pass: Pass = {
        ownerId,
        session,
        summary,
        now: clock.now(),
        holdsBff: !ports.bffIsOpen(),
        stuck: new Set(),
        lanes: createLanes(),
        nextAt: Number.POSITIVE_INFINITY,
        error: null,
        stop: null,
        ahead: null,
      };
      for (const [at, row] of rows.entries()) {
        if (row.status !== 'pending') {
          holdLine(row, pass);
          continue;
        }
        const lane = parallelKey(row);
        await pass.lanes.enter(lane);
        if (!ports.sessionStillCurrent(pass.session) || !ports.offlineOwnedBy(ownerId)) pass.stop ??= 'session_changed';
        if (pass.stop) break;
        await step(row, lane, pass, rows[at + 1]);
      }
      if (pass.ahead && ports.offlineOwnedBy(ownerId)) outbox.unclaimOutbox(pass.ahead.id, ownerId);
      await pass.lanes.settleAll();
      return pass;
    },
    /** Null while no file has fallen behind. */
    slowFile: () => slowFile,
    /** A later handler takes the place of an earlier one. */
    registerSyncHandler(operation: OutboxOperation, send: SyncHandler, options: HandlerOptions = {}): void {
      handlers.set(operation, { ...options, send });
    },
    /** Rows that it refuses wait. Null accepts all. */
    setRowFilter(filter: ((row: OutboxRow) => boolean) | null): void {
      accepts = filter;
    },
  };
}
