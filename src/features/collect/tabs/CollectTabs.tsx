import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useCollectMe } from '../data/useCollectMe';
import { useCollect } from '../kit/useCollect';
import {
  COLLECT_CALENDAR_PATH,
  COLLECT_PATH,
  COLLECT_STOCK_PATH,
  COLLECT_WHOLESALERS_PATH,
  collectAccountsPath,
} from '../links';

const TABS = [
  { key: 'home', path: COLLECT_PATH },
  { key: 'accounts', path: collectAccountsPath() },
  { key: 'calendar', path: COLLECT_CALENDAR_PATH },
  { key: 'stock', path: COLLECT_STOCK_PATH },
  { key: 'wholesalers', path: COLLECT_WHOLESALERS_PATH },
] as const;
export type CollectTab = (typeof TABS)[number];

const collectTabs = (ownKind: string | null): readonly CollectTab[] =>
  TABS.filter(({ key }) => key !== 'wholesalers' || ownKind === 'wholesale' || ownKind === 'cm');

export function CollectTabs({ active }: { active: CollectTab['key'] }) {
  const { t } = useCollect();
  const router = useRouter();
  const me = useCollectMe().data;
  if (!me?.has_own) return null;
  return (
    <View accessibilityRole="tablist" style={styles.bar}>
      {collectTabs(me.own_kind).map(({ key, path }) => {
        const isActive = key === active;
        return (
          <Press
            key={key}
            accessibilityRole="tab"
            selected={isActive}
            accessibilityLabel={t(`collect.tab_${key}`)}
            onPress={() => !isActive && router.navigate(path)}
            style={[styles.tab, isActive && styles.active]}
          >
            <Text
              narrow
              variant="caption"
              weight={isActive ? 'bold' : 'medium'}
              numberOfLines={1}
              adjustsFontSizeToFit
              style={{ color: tokens.textColors[isActive ? 'primary' : 'secondary'] }}
            >
              {t(`collect.tab_${key}`)}
            </Text>
          </Press>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', padding: 3, borderRadius: 15, backgroundColor: 'rgba(23,24,27,0.05)' },
  tab: { flex: 1, minHeight: 40, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  active: { backgroundColor: '#FFFFFF', boxShadow: '0 1px 3px rgba(0,0,0,0.12)' },
});
