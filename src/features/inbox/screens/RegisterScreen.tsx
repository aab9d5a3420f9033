import { Redirect } from 'expo-router';
import { useCallback, useMemo, useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { DockList } from '@/ui/dock/DockList';
import { pageInset } from '@/ui/dock/pageInset';
import { TabPage } from '@/ui/dock/TabPage';
import { SearchBox } from '@/ui/form/SearchBox';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { TitleBar } from '@/ui/page/TitleBar';
import { OfflineEmpty } from '@/ui/status/OfflineEmpty';
import { tokens } from '@/ui/theme/tokens';

import { type RegisterEntry, yearChips } from '../model/register';
import { EmptyCard } from '../parts/EmptyCard';
import { RegisterEntryCard } from '../parts/RegisterEntryCard';
import { YearChip } from '../parts/YearChip';
import { useRegister } from './useRegister';

const keyOf = ({ id }: RegisterEntry) => id;

/** The numbered documents that have left the company. */
export function RegisterScreen() {
  const now = useNow();
  const ctx = useCtx(now);
  const { open, back } = useNav(false, '/services');
  const years = useMemo(() => yearChips(new Date(now)), [now]);
  const [year, setYear] = useState(years[0] ?? null);
  const [search, setSearch] = useState('');
  const words = useDebouncedValue(search.trim());
  const { data: entries, failure, dimmed, isFetching, refetch } = useRegister(words, year);
  const renderEntry = useCallback(
    ({ item }: { item: RegisterEntry }) => (
      <View style={dimmed && styles.dimmed}>
        <RegisterEntryCard ctx={ctx} entry={item} onOpen={open} />
      </View>
    ),
    [ctx, open, dimmed],
  );
  if (failure?.kind === 'forbidden') return <Redirect href="/" />;
  const isWhole = !words && year === null; // in January this year's list is empty, and the register is not
  const empty = isWhole ? 'register.no_entries' : 'register.nothing_found';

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
          keyboardShouldPersistTaps="handled"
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
      {!entries && !failure && <ActivityIndicator color={tokens.brand.trust} style={styles.face} />}
      {!entries && failure && (
        <View style={styles.face}>
          <OfflineEmpty ctx={ctx} busy={isFetching} onRetry={() => void refetch()} />
        </View>
      )}
      {entries && (
        <DockList
          data={entries}
          renderItem={renderEntry}
          keyExtractor={keyOf}
          refreshControl={<PullToRefresh />}
          // of what was chosen before, "none" says nothing
          ListEmptyComponent={
            dimmed ? null : <EmptyCard tone="stone" title={ctx.t(empty)} body={ctx.t(`${empty}_body`)} />
          }
        />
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
  dimmed: { opacity: 0.45 },
});
