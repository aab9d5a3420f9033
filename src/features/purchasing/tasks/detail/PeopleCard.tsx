import { useState } from 'react';
import { View } from 'react-native';

import { ask } from '@/core/feature/ask';
import { isolate } from '@/core/format/bidi';
import { PulseIcon } from '@/ui/icon/PulseIcon';

import { poWrites } from '../../data/poWrites';
import type { PoPerson, PoTask } from '../../data/task';
import { Chip } from '../../kit/Chip';
import { ErrorText } from '../../kit/ErrorText';
import { ListLine } from '../../kit/ListLine';
import { box, TONES } from '../../kit/look';
import { Avatar } from '../../kit/Mark';
import { Meta } from '../../kit/PoText';
import { Section } from '../../kit/Section';
import { usePoCtx } from '../../kit/usePoCtx';
import { personName, pickName, taskWho } from '../../model/names';
import { isOpenStatus } from '../../model/tasks';
import { PeopleSheet } from './PeopleSheet';
import { useTaskEdits } from './useTaskEdits';

const icon = (name: 'cross' | 'plus') => <PulseIcon name={name} size={14} color={TONES.stone.ink} />;

export function PeopleCard({ task }: { task: PoTask }) {
  const ctx = usePoCtx();
  const { t, lang } = ctx;
  const { change, notice, isBusy } = useTaskEdits(task);
  const [sheet, setSheet] = useState<{ kind: 'assignee' | 'helper' | 'follower'; visible: boolean }>({
    kind: 'assignee',
    visible: false,
  });
  const { kind } = sheet;
  const close = () => setSheet({ kind, visible: false });
  const mayManage = task.can_assign && isOpenStatus(task.status);
  const holder = taskWho(ctx, task);
  const creator = pickName(task.creator_name, task.creator_name_ar, lang);

  function assign(user: PoPerson | null, role: string | null): void {
    close();
    const write = poWrites.assign(task.id, user ? { user_id: user.id } : { role });
    void change('assignee', { kind: 'assignee', user, role }, write);
  }
  function pick(person: PoPerson): void {
    if (kind === 'assignee') return assign(person, null);
    close();
    const write = poWrites.addPerson(task.id, person.id, kind);
    void change(person.id, { kind: 'addPerson', list: `${kind}s`, person }, write);
  }
  async function remove({ id }: PoPerson, name: string): Promise<void> {
    const answer = await ask({
      title: t('po.remove_person', { name: isolate(name) }),
      buttons: [
        { key: 'keep', label: t('common.cancel'), style: 'cancel' },
        { key: 'remove', label: t('po.remove'), style: 'destructive' },
      ],
    });
    if (answer === 'remove') await change(id, { kind: 'removePerson', id }, poWrites.removePerson(task.id, id));
  }

  return (
    <Section>
      <ListLine
        leading={holder ? <Avatar name={holder} size={32} /> : null}
        title={holder ? isolate(holder) : '—'}
        sub={t('po.responsible')}
        trailing={
          mayManage && (
            <Chip
              label={t('po.change')}
              accessibilityLabel={t('po.change_responsible')}
              disabled={isBusy('assignee')}
              onPress={() => setSheet({ kind: 'assignee', visible: true })}
            />
          )
        }
      />
      {(['helper', 'follower'] as const).map((list) => (
        <View key={list} style={box.wrap}>
          <Meta>{t(`po.${list}s`)}</Meta>
          {!mayManage && task[`${list}s`].length === 0 && <Meta ink="tertiary">—</Meta>}
          {task[`${list}s`].map((person) => {
            const name = personName(person, lang);
            return (
              <Chip
                key={person.id}
                label={isolate(name)}
                before={<Avatar name={name} size={20} />}
                after={mayManage && icon('cross')}
                disabled={!mayManage || isBusy(person.id)}
                onPress={() => void remove(person, name)}
              />
            );
          })}
          {mayManage && (
            <Chip
              label={t(`po.add_${list}`)}
              before={icon('plus')}
              onPress={() => setSheet({ kind: list, visible: true })}
            />
          )}
        </View>
      ))}
      <Meta variant="caption">{creator && t('po.created_by', { name: isolate(creator) })}</Meta>
      <ErrorText text={notice} />
      <PeopleSheet
        visible={sheet.visible}
        title={t(kind === 'assignee' ? 'po.change_responsible' : `po.add_${kind}`)}
        taken={[task.assignee_user_id, ...(kind === 'assignee' ? [] : task[`${kind}s`].map(({ id }) => id))]}
        onClose={close}
        onPick={pick}
        onPickQueue={kind === 'assignee' ? (role) => assign(null, role) : undefined}
      />
    </Section>
  );
}
