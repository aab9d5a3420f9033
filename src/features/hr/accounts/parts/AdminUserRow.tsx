import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { PressRow } from '@/ui/list/PressRow';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import type { GlassIconName } from '@/ui/looks/glass/glassGlyphs';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';
import { joinA11y } from '@/ui/text/joinA11y';

import type { RepAccount } from '../data/account';
import { aboutOf, initialOf } from '../model/accountRow';
import { RoleBadge } from './RoleBadge';
import { Say } from './Say';

/** A small pill of the row's last line. */
const Pill = ({ text, className }: { text: string; className: string }) => (
  <View className={`rounded-full px-2 py-0.5 ${className}`}>
    <Say variant="micro">{text}</Say>
  </View>
);

const Fact = ({ icon, text }: { icon: GlassIconName; text: string }) => (
  <View style={styles.fact}>
    <GlassIcon name={icon} size={11} color={GX.label2} />
    <Say variant="micro" style={styles.muted}>
      {text}
    </Say>
  </View>
);

export const AdminUserRow = memo(function AdminUserRow({
  account,
  onPress,
}: {
  account: RepAccount;
  onPress: (id: string) => void;
}) {
  const { id, username, full_name: name, is_active: isActive, role } = account;
  const { access, brands, manager } = aboutOf(account);
  return (
    <GlassCard variant="soft">
      <PressRow
        accessibilityLabel={joinA11y(
          name,
          `@${username}`,
          !isActive && 'disabled',
          role?.name,
          access,
          brands,
          manager,
        )}
        onPress={() => onPress(id)}
        style={styles.row}
      >
        <View style={styles.avatar}>
          <Say fixed weight="bold" style={styles.initial}>
            {initialOf(account)}
          </Say>
        </View>
        <View style={styles.words}>
          <View style={styles.line}>
            <Say variant="label" weight="semibold" numberOfLines={1} style={[styles.name, !isActive && styles.muted]}>
              {name}
            </Say>
            {!isActive && <Pill text="disabled" className="bg-rose-100" />}
          </View>
          <Say variant="caption" numberOfLines={1} style={styles.muted}>{`@${username}`}</Say>
          <View style={styles.chips}>
            <RoleBadge code={role?.code ?? 'unknown'} label={role?.name} />
            {access && <Pill text={access} className={access.startsWith('*') ? 'bg-amber-100' : 'bg-zinc-100'} />}
            {brands && <Fact icon="pricetag-outline" text={brands} />}
            {manager && <Fact icon="git-branch-outline" text={`→ ${manager}`} />}
          </View>
        </View>
      </PressRow>
    </GlassCard>
  );
});

const styles = StyleSheet.create({
  row: { minHeight: 76, paddingVertical: 10, paddingHorizontal: 14 },
  avatar: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 40,
    height: 40,
    borderRadius: 20,
    backgroundColor: GX.red,
  },
  initial: { color: '#FFFFFF' },
  words: { flex: 1, gap: 2, minWidth: 0 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1 },
  muted: { color: GX.label2 },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6, marginTop: 4 },
});
