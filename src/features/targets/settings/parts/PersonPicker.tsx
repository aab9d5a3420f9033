/*
 * Offers the people who can get a setting of their own, narrowed by a search, and hands the id of
 * the tapped one to onPick. The query is the only state; pickerVM runs with it on each render, so
 * the rows and the no-match line follow the typing. Nothing is saved or closed here: what a pick
 * leads to is up to the caller.
 */
import { useState } from 'react';
import { View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { SearchField } from '@/ui/form/SearchField';
import { PressRow } from '@/ui/list/PressRow';
import { Hair } from '@/ui/read/cells/Hair';
import { QuestionSheet } from '@/ui/sheet/QuestionSheet';
import { NoteLine } from '@/ui/status/NoteLine';
import { joinA11y } from '@/ui/text/joinA11y';

import { PersonLine } from '../../kit/PersonLine';
import type { SettingsTeam, TeamSettings } from '../data/teamSettings';
import { pickerVM, type SettingOf } from '../model/people';

interface Props {
  ctx: ViewContext;
  visible: boolean;
  team: SettingsTeam;
  settings: TeamSettings;
  of: SettingOf;
  v2: boolean;
  onPick: (id: string) => void;
  onClose: () => void;
  onClosed: () => void;
}

/** Who is to be an exception. */
export function PersonPicker({ ctx, team, settings, of, v2, onPick, ...sheet }: Props) {
  const [query, setQuery] = useState('');
  // Only the setting and its brand are passed on. The screen hands over a whole place, whose null
  // level and id have no part in the list.
  const { title, search, rows, noMatch } = pickerVM(ctx, team, settings, {
    key: of.key,
    brandId: of.brandId,
    v2,
    query,
  });
  return (
    <QuestionSheet title={title} {...sheet}>
      <SearchField placeholder={search} value={query} onChange={setQuery} />
      {noMatch && <NoteLine text={noMatch} />}
      <View>
        {rows.map(({ id, ...person }, at) => (
          <View key={id}>
            <Hair show={at > 0} />
            <PressRow
              accessibilityLabel={joinA11y(person.title, person.meta)}
              onPress={() => onPick(id)}
              style={{ minHeight: 58 }}
            >
              <PersonLine {...person} />
            </PressRow>
          </View>
        ))}
      </View>
    </QuestionSheet>
  );
}
