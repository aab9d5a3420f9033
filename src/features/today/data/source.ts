import { deadline } from '@/core/async/deadline';
import type { FetchState } from '@/core/feature/FeatureEnv';
import { lastValue } from '@/core/feature/lastValue';
import { createSnapshotSource, type SnapshotPorts } from '@/core/feature/snapshotSource';
import type { OneShot } from '@/core/nav/oneShot';
import type { VaultItem } from '@/core/storage/vaultItems';
import type { OutboxRow } from '@/core/sync/outbox/outbox';
import { clock, type Clock } from '@/platform/clock/clock';

import { performanceIssue } from '../model/performance';
import { parseApprovals, parseRequests, type RequestRow } from '../model/requestRows';
import { isLostLeave } from '../model/screenState';
import { salesUnavailable } from '../model/sections';
import { parseToday, type TodayData } from '../model/todayData';
import { realPorts } from './ports';

/** The longest that a refresh may keep somebody waiting. */
export const REFRESH_CEILING_MS = 25_000;

interface TodayLists {
  readonly approvals: readonly RequestRow[];
  readonly approvalsPulledAt: string | null;
  /** The employee's own. */
  readonly requests: readonly RequestRow[];
  readonly outbox: readonly OutboxRow[];
}

export interface TodayPorts extends SnapshotPorts, Pick<typeof realPorts, 'approvalsPulledAt' | 'runTier0'> {
  recheck(): Promise<unknown>;
  readonly launchDone: Pick<OneShot, 'on'>;
  readonly reportPerformanceIssue: typeof realPorts.reportPerformanceIssue;
  readonly after?: Clock['after'];
}

const NO_ROWS: readonly RequestRow[] = [];
const nothing = () => undefined;

/** The day as the phone has it, and the two ways to bring it up to date. */
export function createTodaySource(ports: TodayPorts, ceilingMs = REFRESH_CEILING_MS) {
  const { launchDone, after = clock.after } = ports;
  const approvalsOf = lastValue((items: readonly VaultItem[], { variant }: TodayData) =>
    parseApprovals(items, variant),
  );
  const requestsOf = lastValue((items: readonly VaultItem[], { variant }: TodayData) => parseRequests(items, variant));

  const source = createSnapshotSource(ports, {
    parse: parseToday,
    collections: () => ['approvals'],
    // the first frame waits for this, so a list that no card needs stays in the database
    lists(data, owner): TodayLists {
      const outbox = ports.listOutbox();
      const asksOwn = data && (data.openRequests.length > 0 || outbox.some(isLostLeave));
      return {
        approvals: data?.needsYou.length ? approvalsOf(ports.listVaultItems('approvals', owner), data) : NO_ROWS,
        approvalsPulledAt: data && owner ? ports.approvalsPulledAt(owner) : null,
        requests: asksOwn ? requestsOf(ports.listVaultItems('requests', owner), data) : NO_ROWS,
        outbox,
      };
    },
  });

  let reported: string | null = null;
  /** Once for each answer of the server. */
  function reportMissingFigures(data: TodayData, owner: string, receivedAt: string | null): void {
    const answer = `${owner}|${receivedAt}`;
    if (!salesUnavailable(data) || reported === answer) return;
    reported = answer;
    const { variant, performance } = data;
    const issue = performanceIssue(ports.readStoredBootstrap(owner)?.body);
    ports.reportPerformanceIssue({ variant, ...(issue ?? { reason: 'other_kind', kind: performance.kind }) });
  }

  let running: Promise<FetchState> | null = null;
  /** One at a time, after the launch, and never for longer than somebody would wait. */
  function run(work: () => Promise<FetchState>): Promise<FetchState> {
    const launched = new Promise<void>((resolve) => {
      launchDone.on(resolve);
    });
    const job = launched.then(() => (ports.gate() === 'open' ? work() : 'idle')).catch(() => 'error' as const);
    return deadline(job, ceilingMs, () => 'error' as const, { after }).finally(() => {
      running = null;
    });
  }

  async function fetchDay(): Promise<FetchState> {
    await ports.recheck().catch(nothing);
    const { status } = await ports.fetchBootstrap();
    await source.pull('approvals');
    if (ports.isOnline()) void ports.syncNow().catch(nothing);
    return status;
  }

  const refresh = (): Promise<FetchState> => (running ??= run(fetchDay));

  return {
    read() {
      const snapshot = source.read();
      if (!snapshot.gated && snapshot.data && snapshot.owner)
        reportMissingFigures(snapshot.data, snapshot.owner, snapshot.receivedAt);
      return snapshot;
    },
    subscribe: source.subscribe,
    /** Neither of the two fails, and who asks while one of them runs gets its outcome. */
    refresh,
    /** For a phone that has nothing to show yet. */
    tryAgain: (): Promise<FetchState> => (running ??= run(async () => (await ports.runTier0()).status)),
    /** After a change: an answer that is on its way already may not know of it. */
    refreshAnew: (): Promise<FetchState> => (running ? running.then(refresh) : refresh()),
  };
}

export type TodaySource = ReturnType<typeof createTodaySource>;

let source: TodaySource | undefined;
/** One for the process, made on first use. */
export const realTodaySource = (): TodaySource => (source ??= createTodaySource(realPorts));
