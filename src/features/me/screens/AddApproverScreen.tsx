import { Fragment, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useWrite } from '@/core/feature/useWrite';
import { initials, pick } from '@/core/format/names';
import { searchIncludes } from '@/core/format/search';
import { Press } from '@/ui/button/Press';
import { PulseCta } from '@/ui/button/PulseCta';
import { SearchField } from '@/ui/form/SearchField';
import { Card } from '@/ui/list/Card';
import { Divider } from '@/ui/list/Divider';
import { PersonRow } from '@/ui/looks/me/PersonRow';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { SkeletonCard } from '@/ui/status/SkeletonCard';
import { StateCard } from '@/ui/status/StateCard';
import { joinA11y } from '@/ui/text/joinA11y';
import { pressDim } from '@/ui/theme/pressDim';

import { Box } from '../approvers/Box';
import { useApprovers } from '../approvers/useApprovers';
import { type Approver, approversWrite } from '../data/sampleApprovers';
import { useMe } from '../data/useMe';
import { useMeCtx } from '../data/useMeCtx';
import { ErrorCard } from '../parts/ErrorCard';
import { SettingsPage } from '../parts/SettingsPage';
import { useMeNav } from '../useMeNav';

const matches = ({ name, job }: Approver, query: string): boolean =>
  [name.ar, name.en, job?.ar, job?.en].some((text) => searchIncludes(text, query));

/** Chooses further people whose word lets free samples go out. */
export function AddApproverScreen() {
  const me = useMe();
  const ctx = useMeCtx(me.now);
  const { back } = useMeNav();
  const { fetch, data, reload, isMade } = useApprovers(me);
  const [chosen, setChosen] = useState<ReadonlySet<string>>(new Set());
  const [query, setQuery] = useState('');
  const { busy, notice, send } = useWrite();

  function toggle(id: string): void {
    const next = new Set(chosen);
    if (!next.delete(id)) next.add(id);
    setChosen(next);
  }

  async function add(): Promise<void> {
    const change = { add: [...chosen], remove: [] };
    const end = await send(approversWrite(change));
    if (end && (await isMade(change, end))) back();
  }

  const { t, lang } = ctx;
  const candidates = data?.candidates ?? [];
  const found = candidates.filter((person) => matches(person, query));
  return (
    <SettingsPage
      dock={false}
      title={t('me.approvers_add')}
      bottom={
        <View style={styles.bar}>
          {notice && <ErrorBanner text={notice} />}
          <PulseCta
            label={chosen.size > 0 ? t('me.approvers_add_count', { count: chosen.size }) : t('me.approvers_add')}
            disabled={chosen.size === 0}
            busy={busy}
            onPress={() => void (me.inert || add())}
          />
        </View>
      }
    >
      <View style={styles.column}>
        {!data && fetch === 'loading' && <SkeletonCard />}
        {!data && fetch === 'error' && (
          <ErrorCard title={t('today.not_loaded')} action={t('today.try_again')} onAction={() => void reload()} />
        )}
        {candidates.length > 0 && (
          <SearchField value={query} onChange={setQuery} placeholder={t('me.approvers_search')} />
        )}
        {data && found.length === 0 && (
          <StateCard
            icon="search"
            title={t(candidates.length > 0 ? 'me.approvers_nobody_found' : 'me.approvers_everybody_is_in')}
          />
        )}
        {found.length > 0 && (
          <Card>
            {found.map(({ id, name, job }, at) => (
              <Fragment key={id}>
                {at > 0 && <Divider inset={66} />}
                <Press
                  accessibilityRole="checkbox"
                  accessibilityLabel={joinA11y(pick(name, lang), pick(job, lang))}
                  selected={chosen.has(id)}
                  onPress={() => toggle(id)}
                  style={ROW}
                >
                  <PersonRow
                    initials={initials(name, lang)}
                    name={pick(name, lang)}
                    meta={pick(job, lang)}
                    trailing={<Box on={chosen.has(id)} />}
                  />
                </Press>
              </Fragment>
            ))}
          </Card>
        )}
      </View>
    </SettingsPage>
  );
}

const styles = StyleSheet.create({
  column: { gap: 14, marginTop: 4 },
  bar: { gap: 10, paddingTop: 12, paddingBottom: 12, paddingHorizontal: 16 },
});
const ROW = pressDim(0.7, null);
