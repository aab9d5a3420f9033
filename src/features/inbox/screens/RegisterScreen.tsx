import { useCallback, useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { DockList } from '@/ui/dock/DockList';
import { pageInset } from '@/ui/dock/pageInset';
import { TabPage } from '@/ui/dock/TabPage';
import { SearchBox } from '@/ui/people/SearchBox';
import { SkeletonRows } from '@/ui/people/SkeletonRows';
import { useDebouncedValue } from '@/ui/people/useDebouncedValue';
import { TitleBar } from '@/ui/shared/TitleBar';
import { NoCacheFace } from '@/ui/sync/NoCacheFace';
import { PullToRefresh } from '@/ui/sync/PullToRefresh';

import { type RegisterEntry, yearChips } from '../model/register';
import { EmptyCard } from '../parts/EmptyCard';
import { RegisterEntryCard } from '../parts/RegisterEntryCard';
import { YearChip } from '../parts/YearChip';
import { useRegister } from './useRegister';

const keyOf = ({ id }: RegisterEntry) => id;
const PAUSE_MS = 300;

/** The numbered documents that have left the company. */
export function RegisterScreen() {
  const now = useNow();
  const ctx = useCtx(now);
  const { open, back } = useNav(false, '/services');
  const years = useMemo(() => yearChips(new Date(now)), [now]);
  const [year, setYear] = useState(years[0] ?? null);
  const [search, setSearch] = useState('');
  const words = useDebouncedValue(search.trim(), PAUSE_MS);
  const { entries, isLoading, refreshing, refresh } = useRegister(words, year);
  const renderEntry = useCallback(
    ({ item }: { item: RegisterEntry }) => <RegisterEntryCard ctx={ctx} entry={item} onOpen={open} />,
    [ctx, open],
  );
  const empty = words ? 'register.nothing_found' : 'register.no_entries';

  return (
    <TabPage>
      <View style={styles.header}>
        <TitleBar title={ctx.t('register.title')} onBack={back} backLabel={ctx.t('common.back')} />
        <SearchBox
          value={search}
          onChange={setSearch}
          placeholder={ctx.t('register.search')}
          clearLabel={ctx.t('register.clear_search')}
        />
        <ScrollView
          horizontal
          accessibilityRole="radiogroup"
          accessibilityLabel={ctx.t('register.years')}
          showsHorizontalScrollIndicator={false}
          style={styles.rail}
          contentContainerStyle={styles.years}
        >
          {years.map((each) => (
            <YearChip key={String(each)} ctx={ctx} year={each} selected={each === year} onSelect={setYear} />
          ))}
        </ScrollView>
      </View>
      {entries ? (
        <DockList
          data={entries}
          renderItem={renderEntry}
          keyExtractor={keyOf}
          refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={refresh} />}
          ListEmptyComponent={<EmptyCard tone="stone" title={ctx.t(empty)} body={ctx.t(`${empty}_body`)} />}
        />
      ) : (
        <View style={styles.face}>
          {isLoading ? <SkeletonRows /> : <NoCacheFace ctx={ctx} busy={refreshing} onRetry={refresh} />}
        </View>
      )}
    </TabPage>
  );
}

const { paddingHorizontal, paddingTop } = pageInset;
const styles = StyleSheet.create({
  header: { gap: 8, paddingHorizontal, paddingTop },
  rail: { flexGrow: 0, flexShrink: 0, marginHorizontal: -paddingHorizontal },
  years: { gap: 8, paddingHorizontal, paddingVertical: 4 },
  face: { flex: 1, paddingHorizontal },
});
