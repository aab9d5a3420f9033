import { useState } from 'react';
import { View } from 'react-native';

import { toggled } from '@/core/feature/toggled';
import type { ViewContext } from '@/core/format/viewContext';
import { Chips } from '@/ui/form/Chips';
import { SearchField } from '@/ui/form/SearchField';

import { Block } from '../../kit/Block';
import { DayField } from '../../kit/DayField';
import { layout } from '../../kit/layout';
import { LimitedText } from '../../kit/LimitedText';
import { Line } from '../../kit/Line';
import type { Person } from '../../kit/PersonSchema';
import { namedLike, personVM } from '../../kit/personVM';
import { PickRow } from '../../kit/PickRow';
import { BODY_MAX } from '../data/limits';
import type { NewTaskForm } from '../data/newTaskForm';
import { newTaskVM } from '../model/newTaskVM';

interface Props {
  ctx: ViewContext;
  form: NewTaskForm;
  people: readonly Person[];
  edit: (change: (form: NewTaskForm) => Partial<NewTaskForm>) => void;
}

export function NewTaskFields({ ctx, form, people, edit }: Props) {
  const { t } = ctx;
  const [query, setQuery] = useState('');
  const { modes, weekNote, selected } = newTaskVM(ctx, form);
  const found = people.filter(namedLike(query)).map((person) => personVM(ctx, person));
  const first = form.from ?? form.today;
  const setFirst = (from: string) => edit(({ to }) => ({ from, to: to && to < from ? null : to }));
  return (
    <>
      <Block title={t('tasks.body_label')}>
        <LimitedText
          label={t('tasks.body_label')}
          value={form.body}
          max={BODY_MAX}
          onChange={(body) => edit(() => ({ body }))}
        />
      </Block>
      <Block title={t('tasks.when')}>
        <Chips a11yLabel={t('tasks.when')} chips={modes} onSelect={(mode) => edit(() => ({ mode }))} />
        <Line text={weekNote} />
        {form.mode !== 'week' && (
          <View style={layout.days}>
            <DayField
              label={t(form.mode === 'day' ? 'tasks.day' : 'tasks.from')}
              value={first}
              min={form.today}
              onChange={setFirst}
            />
            {form.mode === 'range' && (
              <DayField label={t('tasks.to')} value={form.to} min={first} onChange={(to) => edit(() => ({ to }))} />
            )}
          </View>
        )}
      </Block>
      <Block title={t('tasks.people_label')} explain={selected ?? t('tasks.people_none')}>
        <SearchField placeholder={t('team_rules.search')} value={query} onChange={setQuery} />
        {found.length === 0 && <Line text={t('team_rules.no_one')} />}
        <View>
          {found.map(({ id, name, meta }) => (
            <PickRow
              key={id}
              name={name}
              meta={meta}
              on={form.people.includes(id)}
              onPress={() => edit((held) => ({ people: toggled(held.people, id) }))}
            />
          ))}
        </View>
      </Block>
    </>
  );
}
