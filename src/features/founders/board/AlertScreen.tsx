/*
 * Shows the alert named by the route's id, with its acts, its evidence and a way to ask about it.
 * The outer screen reads the alert and leaves loading, failure and absence to Loaded; Detail is
 * rendered with the alert that was read. Acts run through useAlertActs, which also supplies the
 * notice and the sheets drawn here.
 */
import { useLocalSearchParams, useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { useLeaveAfter } from '@/core/feature/useLeaveAfter';
import { useNow } from '@/core/feature/useNow';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { KeyboardAvoid } from '@/ui/form/KeyboardAvoid';

import { AlertAsk } from '../ask/AlertAsk';
import { paramOf } from '../copy/period';
import { useBoardCopy } from '../copy/useBoardCopy';
import { BackRow } from '../kit/BackRow';
import { Card } from '../kit/Card';
import { FoundersFrame } from '../kit/FoundersFrame';
import { IconTile } from '../kit/IconTile';
import { Loaded } from '../kit/Loaded';
import { Pill } from '../kit/Pill';
import { PullControl } from '../kit/PullControl';
import { Row } from '../kit/Row';
import { FOUNDERS_HOME } from '../links';
import { type FoundersAlertDetail, useFoundersAlert } from './alert';
import { AlertActsRow } from './AlertActsRow';
import { alertCopy } from './alertCopy';
import { Evidence } from './Evidence';
import { useAlertActs } from './useAlertActs';

/** One alert with all that is known about it. */
export function AlertScreen() {
  const { t } = useBoardCopy();
  const router = useRouter();
  const id = paramOf(useLocalSearchParams()['id']);
  const read = useFoundersAlert(id);
  // The way back stands outside Loaded, so it is there while the alert loads and when it cannot be
  // shown. It goes to the founders' home however this page was reached.
  return (
    <KeyboardAvoid>
      <FoundersFrame refreshControl={<PullControl />}>
        <View style={styles.back}>
          <BackRow label={t('founders.tab_today')} onPress={() => router.navigate(FOUNDERS_HOME)} />
        </View>
        <Loaded read={read} failed={t('founders.alert_error')} notFound={t('founders.alert_gone')}>
          {/* one screen shows them all in turn, and must keep nothing of the one before */}
          {(alert) => <Detail key={alert.id} alert={alert} />}
        </Loaded>
      </FoundersFrame>
    </KeyboardAvoid>
  );
}

/**
 * A component of its own because its hooks work on a loaded alert, and hooks may not be called
 * conditionally in the screen above.
 */
function Detail({ alert }: { alert: FoundersAlertDetail }) {
  const { r, lang } = useBoardCopy();
  const copy = alertCopy(alert, lang, useNow());
  // The sheets belong to this hook's state and are drawn at the end of Detail, so they go with it
  // when another alert takes its place.
  const { busy, notice, onAct, sheets } = useAlertActs(useLeaveAfter(0, FOUNDERS_HOME));
  // Resolved once, as the heading shows it and onAct receives the same words along with the alert.
  const title = r(copy.title);
  return (
    <>
      <Card style={styles.head}>
        <Row
          lead={<IconTile icon={copy.icon} tone={copy.tone} />}
          title={title}
          sub={r(copy.sub)}
          end={<Pill label={r(copy.pill)} tone={copy.tone} />}
        />
      </Card>
      <AlertActsRow alert={alert} busy={busy} onAct={(action) => onAct(alert, title, action)} />
      {notice && <ErrorLine text={notice} />}
      <Evidence alert={alert} />
      <AlertAsk alertId={alert.id} threadId={alert.ask_thread_id} />
      {sheets}
    </>
  );
}

const styles = StyleSheet.create({ back: { marginBottom: 8 }, head: { padding: 0, marginBottom: 10 } });
