/*
 * Offers two lists of clients to see, suggested ones and upcoming visits, behind a pair of tabs.
 * Each list reads its own query, shows that query's notice and its own message when empty, and
 * opens the client's page on a press. The suggestions can be narrowed by province, while the
 * visits are gathered under day groups.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { dateRange } from '@/core/format/days';
import { useLanguage, useT } from '@/core/lang/useT';

import { localDateStr } from '../../base/localDays';
import { provinceLabel } from '../../clientbook/placeNames';
import { ChoiceChips } from '../../kit/ChoiceChips';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { Eyebrow } from '../../kit/Eyebrow';
import { look } from '../../kit/look';
import { Notice } from '../../kit/Notice';
import { QueryNotice } from '../../kit/QueryNotice';
import { TabBar } from '../../kit/TabBar';
import { clientPath } from '../../links';
import { CompactClientRow } from '../../plan/CompactClientRow';
import { useNextBestActions, useUpcomingVisits } from '../data/nextVisits';
import { daysSinceLabel, groupOf, UPCOMING_GROUPS } from '../model/dayWords';

function Actions() {
  const t = useT();
  const nav = useNav();
  const query = useNextBestActions();
  const lang = useLanguage();
  const [province, setProvince] = useState<string | null>(null);
  // Clients without a province add nothing, since an empty array vanishes in flatMap, and the set
  // drops repeats while keeping the order of first sight. Codes X, null, Y, X give X, Y. Before
  // the data arrives the list is simply empty.
  const provinces = [...new Set(query.data?.flatMap(({ province_code: code }) => code ?? []))];
  // Null stands for all provinces, in the choices as in the state.
  const choices = [null, ...provinces].map(
    (code) => [code, code ? provinceLabel(code, lang) : t('common.all')] as const,
  );
  // Stays undefined until there is data, so the empty message below can't show while the list is
  // still loading.
  const actions = query.data?.filter(({ province_code: code }) => !province || code === province);
  // One province alone is nothing to choose from, so the chips are left out. They remain while a
  // province is chosen, though: if fresh data no longer holds it, the list is empty and the chip
  // for all is the way back.
  return (
    <>
      {(provinces.length > 1 || province) && (
        <ChoiceChips label={t('nba.province')} choices={choices} value={province} onPick={setProvince} />
      )}
      <QueryNotice query={query} />
      {actions?.length === 0 && <Notice text={t('nba.none')} />}
      {actions?.map(({ client_id: id, client, days }) => (
        <CompactClientRow
          key={id}
          client={client}
          sub={daysSinceLabel(t, days)}
          onPress={() => nav.open(clientPath(id))}
        />
      ))}
    </>
  );
}

function Upcoming() {
  const t = useT();
  const nav = useNav();
  const query = useUpcomingVisits();
  // The day is taken in local time from the current moment, so the grouping moves on when the
  // clock hook passes midnight.
  const today = localDateStr(new Date(useNow()));
  // Going through the fixed groups, and not through the visits, sets the order of the headings.
  // Within a group the visits keep the order of the query. Groups left empty are dropped when
  // rendering, so no heading stands alone.
  const groups = UPCOMING_GROUPS.map((group) => ({
    group,
    visits: query.data?.filter(({ day }) => groupOf(day, today) === group) ?? [],
  }));
  return (
    <>
      <QueryNotice query={query} />
      {query.data?.length === 0 && <Notice text={t('nba.noUpcoming')} />}
      {groups
        .filter(({ visits }) => visits.length > 0)
        .map(({ group, visits }) => (
          <View key={group} style={look.stack}>
            <Eyebrow>{t(`nba.group_${group}`)}</Eyebrow>
            {visits.map(({ client_id: id, client, day }) => (
              <CompactClientRow
                key={id}
                client={client}
                tag={{ tone: 'blue', label: dateRange(t, day) }}
                onPress={() => nav.open(clientPath(id))}
              />
            ))}
          </View>
        ))}
    </>
  );
}

/**
 * Just the chosen list is mounted. Going to the other tab and back therefore starts the
 * suggestions anew, with no province chosen.
 */
export function NbaScreen() {
  const t = useT();
  const [tab, setTab] = useState<'actions' | 'upcoming'>('actions');
  return (
    <CrmPage title={t('nba.title')}>
      <CrmScroll>
        <TabBar
          tabs={[
            ['actions', t('nba.actions')],
            ['upcoming', t('nba.upcoming')],
          ]}
          value={tab}
          onChange={setTab}
        />
        {tab === 'actions' ? <Actions /> : <Upcoming />}
      </CrmScroll>
    </CrmPage>
  );
}
