import { View } from 'react-native';

import { formatDateTime, formatTime } from '@/core/format/dates';
import { useLanguage } from '@/core/lang/useT';
import { getEntitlements } from '@/core/session/entitlements';
import { readGrace } from '@/core/session/grace';
import { useAuthStore } from '@/core/session/sessionStore';
import { useSyncStatus } from '@/core/sync/syncStore';
import { GhostButton } from '@/ui/button/GhostButton';
import { Card } from '@/ui/list/Card';
import { Divider } from '@/ui/list/Divider';
import { Row } from '@/ui/list/Row';
import { Pill } from '@/ui/status/Pill';

import { useSay } from '../kit/useSay';
import { Fact } from './Fact';
import { syncAll } from './syncAll';

/** Who is signed in, and how the phone stands with the servers. */
export function SessionCard() {
  const say = useSay();
  const language = useLanguage();
  const { user, sessionKind, accessToken, firstRunVersion } = useAuthStore();
  const { isOnline, isSyncing, pendingCount, failedCount, lastSyncAt, lastError } = useSyncStatus();
  const grace = readGrace();
  const link = isOnline
    ? ({ tone: 'green', label: say('متصل', 'Online') } as const)
    : ({ tone: 'stone', label: say('غير متصل', 'Offline') } as const);
  return (
    <Card>
      <Row
        tile="trust"
        icon="users"
        title={user?.full_name || user?.id || '—'}
        meta={[user?.role, user?.phone].filter(Boolean).join(' · ')}
        end={<Pill pill={isSyncing ? { ...link, icon: 'spinner' } : link} />}
      />
      <Divider />
      <View style={{ padding: 14, gap: 8 }}>
        <Fact name={say('الجلسة', 'Session')} value={`${sessionKind}, ${accessToken ? 'token' : 'no token'}`} />
        <Fact name={say('الصلاحيات', 'Entitlements')} value={getEntitlements().join(', ') || '—'} />
        <Fact name={say('التهيئة', 'Set-up')} value={`v${firstRunVersion}`} />
        <Fact name={say('يشتغل بدون نت لحد', 'Works offline until')} value={formatDateTime(grace?.until, language)} />
        <Fact name={say('بالانتظار / مرفوض', 'Waiting / failed')} value={`${pendingCount} / ${failedCount}`} />
        <Fact
          name={say('آخر مزامنة', 'Last sync')}
          value={lastError ?? (lastSyncAt ? formatTime(lastSyncAt, language) : '—')}
        />
        <View style={{ marginTop: 6 }}>
          <GhostButton label={say('زامن هسه', 'Sync now')} icon="refresh" onPress={() => void syncAll()} />
        </View>
      </View>
    </Card>
  );
}
