import { useLocalSearchParams, useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { useNow } from '@/core/feature/useNow';
import { KeyboardAvoid } from '@/ui/form/KeyboardAvoid';

import { AlertAsk } from '../ask/AlertAsk';
import { paramOf } from '../copy/period';
import { useBoardCopy } from '../copy/useBoardCopy';
import { ActError } from '../kit/ActError';
import { BackRow } from '../kit/BackRow';
import { Card } from '../kit/Card';
import { FoundersFrame } from '../kit/FoundersFrame';
import { IconTile } from '../kit/IconTile';
import { Loaded } from '../kit/Loaded';
import { Pill } from '../kit/Pill';
import { Row } from '../kit/Row';
import { PullControl, usePullRefresh } from '../kit/usePullRefresh';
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
  const refresh = usePullRefresh(read.refetch);
  const toBoard = () => router.navigate(FOUNDERS_HOME);
  return (
    <KeyboardAvoid>
      <FoundersFrame refreshControl={<PullControl {...refresh} />}>
        <View style={styles.back}>
          <BackRow label={t('founders.tab_today')} onPress={toBoard} />
        </View>
        <Loaded read={read} failed={t('founders.alert_error')} notFound={t('founders.alert_gone')}>
          {/* one screen shows them all in turn, and must keep nothing of the one before */}
          {(alert) => <Detail key={alert.id} alert={alert} onGone={toBoard} />}
        </Loaded>
      </FoundersFrame>
    </KeyboardAvoid>
  );
}

function Detail({ alert, onGone }: { alert: FoundersAlertDetail; onGone: () => void }) {
  const { r, lang } = useBoardCopy();
  const copy = alertCopy(alert, lang, useNow());
  const { busy, error, onAct, sheets } = useAlertActs(onGone);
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
      <ActError error={error} />
      <Evidence alert={alert} />
      <AlertAsk alertId={alert.id} threadId={alert.ask_thread_id} />
      {sheets}
    </>
  );
}

const styles = StyleSheet.create({ back: { marginBottom: 8 }, head: { padding: 0, marginBottom: 10 } });
