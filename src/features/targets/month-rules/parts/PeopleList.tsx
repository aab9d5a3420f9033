/*
 * Flattens teams and their people into one array, so that a single list scrolls headings and rows
 * together. A group with a title gives a team item followed by its people; one without gives
 * people only. A team's card is therefore spread over several list items, and each person carries
 * the flags from which the renderer shapes their slice of it.
 */
import { type ReactElement, useCallback, useMemo } from 'react';
import type { RefreshControlProps } from 'react-native';
import { View } from 'react-native';

import { formatNumber } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import { CardSlice } from '@/ui/list/CardSlice';
import { Divider } from '@/ui/list/Divider';
import { LongList } from '@/ui/list/LongList';

import type { MonthScreenView } from '../model/monthScreenVM';
import type { PersonView } from '../model/personVM';
import { PersonRow } from './PersonRow';
import { SectionHead } from './SectionHead';

type Item =
  | { readonly key: string; readonly type: 'team'; readonly label: string; readonly atRisk: string | null }
  | {
      /**
       * A person's key is the bare id, so nobody may appear in two groups; team keys start with
       * "team:" to stay apart from ids.
       */
      readonly key: string;
      readonly type: 'person';
      readonly person: PersonView;
      /**
       * In a group of three, first runs true, false, false and last runs false, false, true;
       * somebody alone has both true.
       */
      readonly first: boolean;
      readonly last: boolean;
    };

interface Props {
  ctx: ViewContext;
  groups: MonthScreenView['groups'];
  /** What stands above the people, and scrolls with them. */
  top: ReactElement;
  onOpen: (person: PersonView) => void;
  refreshControl?: ReactElement<RefreshControlProps>;
}

/** Any number of people by team, of whom only those around the view are mounted. */
export function PeopleList({ ctx: { lang }, groups, top, onOpen, refreshControl }: Props) {
  // Keeps the same array until the groups or the language change. An atRisk of 0 becomes null, for
  // which SectionHead draws no pill.
  const data = useMemo(
    () =>
      groups.flatMap(({ key, title, atRisk, people }): Item[] => [
        ...(title
          ? [
              {
                key: `team:${key}`,
                type: 'team' as const,
                label: title,
                atRisk: atRisk > 0 ? formatNumber(atRisk, lang) : null,
              },
            ]
          : []),
        ...people.map((person, at) => ({
          key: person.id,
          type: 'person' as const,
          person,
          first: at === 0,
          last: at === people.length - 1,
        })),
      ]),
    [groups, lang],
  );
  // Changes only with onOpen, so the parent should pass a stable function, such as a state setter.
  // Each divider belongs to the row below it, and a group of three gets two.
  const renderItem = useCallback(
    ({ item }: { item: Item }) =>
      item.type === 'team' ? (
        <View style={{ paddingTop: 20, paddingBottom: 10, paddingHorizontal: 4 }}>
          <SectionHead label={item.label} count={item.atRisk} tone="red" />
        </View>
      ) : (
        <CardSlice first={item.first} last={item.last}>
          {!item.first && <Divider />}
          <PersonRow person={item.person} onOpen={onOpen} />
        </CardSlice>
      ),
    [onOpen],
  );
  return <LongList data={data} renderItem={renderItem} ListHeaderComponent={top} refreshControl={refreshControl} />;
}
