import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { sendNow } from '@/core/session/sign-out/unsentWork';
import { useSignInNeeded } from '@/core/session/signInNeeded';
import { libraryCaps } from '@/core/sync/library/runLibrary';
import { runForegroundSync } from '@/core/sync/syncEngine';
import { useIsSyncing } from '@/core/sync/syncStore';
import { PulseCta } from '@/ui/button/PulseCta';
import { Card } from '@/ui/list/Card';
import { Divider } from '@/ui/list/Divider';
import { Row } from '@/ui/list/Row';
import { ConfirmSheet } from '@/ui/looks/me/ConfirmSheet';
import { Donut } from '@/ui/looks/me/Donut';
import { TierRow } from '@/ui/looks/me/TierRow';
import { StatusBanner } from '@/ui/status/StatusBanner';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useMe } from '../data/useMe';
import { useMeCtx } from '../data/useMeCtx';
import { SYNC_QUEUE_PATH } from '../links';
import { type FreeState, offlineVM } from '../model/offlineVM';
import { SettingsPage } from '../parts/SettingsPage';
import { useMeNav } from '../useMeNav';

async function syncAll(): Promise<void> {
  await sendNow();
  await runForegroundSync();
}

/** What the phone keeps for the time without a network, and what it still has to send. */
export function OfflineScreen() {
  const { snapshot, now, online, ports, inert, bump } = useMe();
  const ctx = useMeCtx(now);
  const { open } = useMeNav();
  const isSyncing = useIsSyncing();
  const signInNeeded = useSignInNeeded();
  const [isAsking, setIsAsking] = useState(false);
  const [free, setFree] = useState<FreeState>({ phase: 'idle' });
  if (snapshot.gated) return null;
  const { owner, boot, receivedAt, library, outbox } = snapshot;

  function freeOldDocuments(): void {
    setIsAsking(false);
    if (inert || !owner) return;
    try {
      setFree({ phase: 'done', freedBytes: ports.removeOldDocuments(owner) });
    } catch {
      setFree({ phase: 'error' });
    }
    bump();
  }

  const { t } = ctx;
  const view = offlineVM(ctx, {
    online,
    signInNeeded,
    lastSyncAt: receivedAt,
    library,
    mostBytes: libraryCaps(boot?.employee).hard,
    outbox,
    free,
  });
  const { title, offlineNote, storage, documents, unsent } = view;
  return (
    <SettingsPage
      title={title}
      over={
        <ConfirmSheet
          visible={isAsking}
          title={t('me.free_old_documents_q')}
          body={t('me.free_old_documents_body')}
          confirm={t('me.free_old_documents_yes')}
          cancel={t('common.cancel')}
          onConfirm={freeOldDocuments}
          onClose={() => setIsAsking(false)}
        />
      }
    >
      <View style={styles.column}>
        {offlineNote && <StatusBanner variant="offline" text={offlineNote} />}
        <Card>
          <View style={styles.storage}>
            <Donut pct={storage.share} warn={storage.warn} />
            <View style={styles.words}>
              <Text variant="heading" style={styles.title}>
                {storage.title}
              </Text>
              <Text variant="meta" style={styles.body}>
                {storage.body}
              </Text>
            </View>
          </View>
          {documents && (
            <>
              <Divider inset={14} />
              <TierRow vm={documents} />
            </>
          )}
        </Card>
        <Card>
          <Row tile="blue" icon="send" {...unsent} target={SYNC_QUEUE_PATH} onOpen={open} />
          <Divider />
          <Row
            tile="stone"
            icon="trash"
            title={view.free.title}
            meta={view.free.meta}
            target={view.free.canFree ? 'free' : null}
            onOpen={() => setIsAsking(true)}
          />
        </Card>
        <PulseCta
          icon="refresh"
          label={view.sync ?? t('me.sync_now')}
          busy={isSyncing}
          disabled={!online}
          onPress={() => void (inert || syncAll())}
        />
      </View>
    </SettingsPage>
  );
}

const styles = StyleSheet.create({
  column: { gap: 14, marginTop: 10 },
  storage: { flexDirection: 'row', alignItems: 'center', gap: 16, padding: 14 },
  words: { flex: 1, minWidth: 0, gap: 4 },
  title: { color: tokens.textColors.primary },
  body: { color: tokens.textColors.secondary },
});
