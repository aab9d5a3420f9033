import { useState } from 'react';
import { View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';

import { Block } from '../../kit/Block';
import { DayField } from '../../kit/DayField';
import { layout } from '../../kit/layout';
import type { TaskDays } from '../data/newTaskForm';

interface Props {
  days: TaskDays;
  busy: boolean;
  /** The page waits for these days. */
  isSending: boolean;
  /** Answers whether the new days were taken or queued. */
  onSave: (startsOn: string, endsOn: string) => Promise<boolean>;
}

export function DaysEditor({ days, busy, isSending, onSave }: Props) {
  const t = useT();
  const [edit, setEdit] = useState<TaskDays | null>(null);
  if (!edit)
    return <GhostButton icon="cal" label={t('tasks.edit_dates')} disabled={busy} onPress={() => setEdit(days)} />;
  const { starts_on: from, ends_on: to } = edit;
  const isSame = from === days.starts_on && to === days.ends_on;
  const save = async () => (await onSave(from, to)) && setEdit(null);
  return (
    <Block title={t('tasks.edit_dates')}>
      <View style={layout.days}>
        <DayField
          label={t('tasks.from')}
          value={from}
          onChange={(day) => setEdit({ starts_on: day, ends_on: day > to ? day : to })}
        />
        <DayField
          label={t('tasks.to')}
          value={to}
          min={from}
          onChange={(day) => setEdit({ starts_on: from, ends_on: day })}
        />
      </View>
      <PulseCta
        label={t('tasks.save_dates')}
        disabled={isSame || (busy && !isSending)}
        busy={isSending}
        onPress={() => void save()}
      />
      <GhostButton label={t('common.cancel')} disabled={busy} onPress={() => setEdit(null)} />
    </Block>
  );
}
