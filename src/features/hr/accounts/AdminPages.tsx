import { useLocalSearchParams } from 'expo-router';
import { View } from 'react-native';

import { textOf } from '@/core/feature/parse';
import { Card } from '@/ui/looks/glass/Card';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { useWays, type Ways } from '../kit/useWays';
import type { AdminPage } from '../links';
import { useRoles } from './data/accounts';
import { AdminFrame, AdminScroll, Waiting } from './parts/AdminFrame';
import { RoleBadge } from './parts/RoleBadge';
import { Say } from './parts/Say';
import { AdminNewUserScreen } from './screens/AdminNewUserScreen';
import { AdminUserEditScreen } from './screens/AdminUserEditScreen';
import { AdminUsersScreen } from './screens/AdminUsersScreen';

export function AdminPages({ show, pathOf }: { show: AdminPage['show']; pathOf: (page: AdminPage) => string }) {
  const { id } = useLocalSearchParams();
  const ways = useWays(pathOf);
  if (show === 'users') return <AdminUsersScreen ways={ways} />;
  if (show === 'new') return <AdminNewUserScreen ways={ways} />;
  if (show === 'user') return <AdminUserEditScreen id={textOf(id) ?? ''} ways={ways} />;
  return <AdminRolesScreen ways={ways} />;
}

const shortId = (id: string): string => (id.length > 8 ? `${id.slice(0, 8)}…` : id);

/** The first page: which roles there are. */
function AdminRolesScreen({ ways }: { ways: Ways<AdminPage> }) {
  const read = useRoles();
  return (
    <AdminFrame title="Administration" onBack={ways.back}>
      <AdminScroll>
        <GlassCta label="Users" icon="people-outline" onPress={() => ways.open({ show: 'users' })} />
        {read.data ? (
          <Card className="gap-3">
            {read.data.map(({ id, code, name }) => (
              <View key={id} className="flex-row flex-wrap items-center justify-between gap-2">
                <RoleBadge size="md" code={code} label={name} />
                <Say variant="caption" style={{ fontFamily: 'monospace' }}>
                  {shortId(id)}
                </Say>
              </View>
            ))}
          </Card>
        ) : (
          <Waiting read={read} />
        )}
      </AdminScroll>
    </AdminFrame>
  );
}
