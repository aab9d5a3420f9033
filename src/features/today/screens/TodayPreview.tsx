import { useState } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';

import { fakeReadPorts } from '@/core/feature/testing/fakePorts';
import { launchDone } from '@/core/nav/signals';
import { pageInset } from '@/ui/dock/pageInset';

import { createTodaySource } from '../data/source';
import { type TodayEnv, TodayEnvContext } from '../data/todayEnv';
import { bootstrapOf, NOW, outboxRow } from '../testing/fakeDay';
import { TodayRoute } from './TodayRoute';

const OMAR = { ar: 'عمر ناصر', en: 'Omar Nasser' };
const LEAVE = { leave_type: 'annual', from: '2026-03-22', to: '2026-03-24' };
const CAME_BACK = [
  outboxRow({ id: 'refused', status: 'conflict', body: LEAVE }),
  outboxRow({
    id: 'late',
    entity: 'approval.decide',
    status: 'conflict',
    body: { entity_ref: 'leave:1', decision: 'approve' },
    conflict_json: JSON.stringify({
      status: 'approved',
      decided_by: { name: OMAR },
      decided_at: '2026-03-10T05:04:00Z',
    }),
  }),
  outboxRow({ id: 'waiting', body: LEAVE }),
];

function sampleEnv(): TodayEnv {
  const source = createTodaySource({
    ...fakeReadPorts({ body: bootstrapOf({}, { manager: { name: OMAR } }), listOutbox: () => CAME_BACK }),
    approvalsPulledAt: () => null,
    runTier0: async () => ({ status: 'ok', body: null, bytes: 0 }),
    recheck: async () => true,
    launchDone,
    reportPerformanceIssue: () => undefined,
  });
  return { source, now: () => NOW, online: true, fetch: 'error', library: 'idle', inert: true };
}

const Page = (props: ScrollViewProps) => (
  <ScrollView {...props} contentContainerStyle={[pageInset, { paddingBottom: 24 }]} />
);

/** `/dev/today`: a morning on which everything went wrong, without touching the phone's own. */
export function TodayPreview() {
  const [env] = useState(sampleEnv);
  return (
    <TodayEnvContext value={env}>
      <TodayRoute scroll={Page} />
    </TodayEnvContext>
  );
}
