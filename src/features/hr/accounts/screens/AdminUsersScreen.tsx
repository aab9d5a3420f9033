import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useDebouncedValue } from '@/ui/form/useDebouncedValue';
import { LongList } from '@/ui/list/LongList';
import { GlassIconBtn } from '@/ui/looks/glass/GlassIconBtn';

import type { Ways } from '../../kit/useWays';
import type { AdminPage } from '../../links';
import type { RepAccount } from '../data/account';
import { useReps, useRoles } from '../data/accounts';
import { AdminFrame, Waiting } from '../parts/AdminFrame';
import { AdminUserRow } from '../parts/AdminUserRow';
import { Choice, Input, Say } from '../parts/Say';

const ACTIVE = [
  ['all', 'All'],
  ['true', 'Active'],
  ['false', 'Disabled'],
] as const;

export function AdminUsersScreen({ ways }: { ways: Ways<AdminPage> }) {
  const [typed, setTyped] = useState('');
  const [active, setActive] = useState<string>('all');
  const [role, setRole] = useState('all');
  const read = useReps({ search: useDebouncedValue(typed.trim()), active, role });
  const roles = useRoles().data ?? [];
  const draw = useCallback(
    ({ item }: { item: { readonly account: RepAccount } }) => (
      <View style={styles.slot}>
        <AdminUserRow account={item.account} onPress={(id) => ways.open({ show: 'user', id })} />
      </View>
    ),
    [ways],
  );
  return (
    <AdminFrame
      title="Users"
      onBack={ways.back}
      end={<GlassIconBtn icon="person-add-outline" label="New user" onPress={() => ways.open({ show: 'new' })} />}
    >
      <LongList
        data={(read.data ?? []).map((account) => ({ key: account.id, account }))}
        renderItem={draw}
        ListHeaderComponent={
          <View style={styles.filters}>
            <Input label="Search" autoCapitalize="none" autoCorrect={false} value={typed} onChange={setTyped} />
            <Choice label="Account" choices={ACTIVE} isOn={(value) => value === active} onPress={setActive} />
            <Choice
              label="Role"
              choices={[['all', 'All'] as const, ...roles.map(({ code, name }) => [code, name] as const)]}
              isOn={(code) => code === role}
              onPress={setRole}
            />
          </View>
        }
        ListEmptyComponent={read.data ? <Say>Nobody found.</Say> : <Waiting read={read} />}
      />
    </AdminFrame>
  );
}

const styles = StyleSheet.create({ slot: { paddingBottom: 10 }, filters: { gap: 12, paddingBottom: 14 } });
