import { Fragment, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { realWritePorts } from '@/core/feature/writePorts';
import { sendNow } from '@/core/session/sign-out/unsentWork';
import { useSignInNeeded } from '@/core/session/signInNeeded';
import { retryParkedMutations } from '@/core/sync/outbox/mutationQueue';
import { resetFailedOutbox } from '@/core/sync/outbox/outboxUpkeep';
import { useIsSyncing } from '@/core/sync/syncStore';
import { PulseCta } from '@/ui/button/PulseCta';
import { Divider } from '@/ui/list/Divider';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import { StateCard } from '@/ui/status/StateCard';
import { StatusBanner } from '@/ui/status/StatusBanner';

import { useMe } from '../data/useMe';
import { useMeCtx } from '../data/useMeCtx';
import { SettingsPage } from '../parts/SettingsPage';
import { QueueItem } from '../queue/QueueItem';
import { QueueSheet } from '../queue/QueueSheet';
import { queueVM } from '../queue/queueVM';
import { useMeNav } from '../useMeNav';

/** Everything that could be sent gets another chance. What the server has refused needs the employee. */
async function sendAll(): Promise<void> {
  resetFailedOutbox();
  retryParkedMutations(true);
  realWritePorts.changed();
  await sendNow();
}

/** What the employee has done and the servers do not have, by name. */
export function SyncQueueScreen() {
  const { snapshot, now, online, inert } = useMe({ isShown: false });
  const ctx = useMeCtx(now);
  const { open } = useMeNav();
  const isSyncing = useIsSyncing();
  const signInNeeded = useSignInNeeded();
  const [chosenId, setChosenId] = useState<string | null>(null);
  if (snapshot.gated) return null;

  const { t } = ctx;
  const groups = queueVM(ctx, snapshot.outbox, signInNeeded);
  const chosen = groups.flatMap(({ rows }) => rows).find(({ id }) => id === chosenId) ?? null;
  return (
    <SettingsPage
      title={t('sync.queue_title')}
      over={
        <QueueSheet
          row={chosen}
          onEdit={(path) => {
            setChosenId(null);
            open(path);
          }}
          onDiscard={(id) => {
            setChosenId(null);
            if (!inert) realWritePorts.discard(id);
          }}
          onClose={() => setChosenId(null)}
        />
      }
    >
      <View style={styles.column}>
        {!online && groups.length > 0 && (
          <StatusBanner
            variant="offline"
            text={t(signInNeeded ? 'sync.offline_until_sign_in' : 'sync.queue_offline')}
          />
        )}
        {groups.length === 0 && (
          <StateCard icon="check" tone="green" title={t('sync.queue_empty')} body={t('sync.queue_empty_body')} />
        )}
      </View>
      {groups.map(({ key, title, rows }) => (
        <Fragment key={key}>
          {title && <SectionTitle title={title} />}
          <GlassCard>
            {rows.map((row, at) => (
              <Fragment key={row.id}>
                {at > 0 && <Divider inset={14} />}
                <QueueItem row={row} onPress={setChosenId} />
              </Fragment>
            ))}
          </GlassCard>
        </Fragment>
      ))}
      {groups.length > 0 && (
        <View style={styles.send}>
          <PulseCta
            icon="refresh"
            label={t('sync.queue_send_now')}
            busy={isSyncing}
            disabled={!online}
            onPress={() => void (inert || sendAll())}
          />
        </View>
      )}
    </SettingsPage>
  );
}

const styles = StyleSheet.create({ column: { marginTop: 10 }, send: { marginTop: 22 } });
