import { View } from 'react-native';

import { toggled } from '@/core/feature/toggled';
import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';

import { reasonKey } from '../../data/failure';
import { poApi } from '../../data/poApi';
import { usePoHome } from '../../data/session';
import { usePoRead } from '../../data/usePoRead';
import { box } from '../../kit/look';
import { usePoCtx } from '../../kit/usePoCtx';
import { personName, ROLES } from '../../model/names';
import { isCancelled, orderRowVM } from '../../model/orderStage';
import { orderTitleOf } from '../../model/orderWords';
import { type NewTaskForm, REMINDERS } from '../../model/tasks';
import { orEmpty } from '../../reads/lists';
import { Chooser } from './Chooser';

async function loadNewTask() {
  const [brands, people, orders] = await Promise.all([poApi.brands(), poApi.people(), orEmpty(poApi.orders())]);
  return { brands, people, orders };
}

interface Props {
  form: NewTaskForm;
  set: (change: Partial<NewTaskForm>) => void;
  /** This order is offered even when it is closed. */
  preset?: string;
}

/** Who, with whom, what for. Choosing a brand or an order a second time takes it away. */
export function TaskChoices({ form, set, preset }: Props) {
  const ctx = usePoCtx();
  const { t, lang } = ctx;
  const myId = usePoHome()?.user_id;
  const read = usePoRead(loadNewTask, 'new-task');
  const { brands = [], people = [], orders = [] } = read.data ?? {};
  const lacking = t(read.state === 'error' ? reasonKey(read.error) : read.data ? 'po.nothing_to_choose' : 'po.loading');
  const named = (list: typeof people) => list.map((each) => ({ key: each.id, label: personName(each, lang) }));

  const { who, helperIds, followerIds } = form;
  const assignee = who.kind === 'user' ? who.id : who.kind === 'me' ? myId : null;
  const others = named(people.filter(({ id }) => id !== assignee));
  const holders = new Map<string, { label: string; who: NewTaskForm['who'] }>([
    ['me', { label: t('po.nt_me'), who: { kind: 'me' } }],
  ]);
  for (const { key: id, label } of named(people))
    if (id !== myId) holders.set(`user:${id}`, { label, who: { kind: 'user', id } });
  for (const role of ROLES) holders.set(`role:${role}`, { label: t(`po.role_${role}`), who: { kind: 'role', role } });
  const offered = orders.filter(
    (order) => order.id === preset || (orderRowVM(order).stage.open && !isCancelled(order)),
  );

  return (
    <View style={box.wrap}>
      <Chooser
        label={t('po.responsible')}
        options={[...holders].map(([key, { label }]) => ({ key, label }))}
        chosen={[who.kind === 'user' ? `user:${who.id}` : who.kind === 'role' ? `role:${who.role}` : 'me']}
        onChoose={(key) => set({ who: holders.get(key)?.who ?? who })}
      />
      <Chooser
        multiple
        label={t('po.helpers')}
        options={others}
        lacking={lacking}
        chosen={helperIds}
        onChoose={(id) => set({ helperIds: toggled(helperIds, id) })}
      />
      <Chooser
        multiple
        label={t('po.followers')}
        options={others.filter(({ key }) => !helperIds.includes(key))}
        lacking={lacking}
        chosen={followerIds}
        onChoose={(id) => set({ followerIds: toggled(followerIds, id) })}
      />
      <Chooser
        label={t('po.nt_order')}
        options={offered.map((order) => ({
          key: order.id,
          label: joined(orderTitleOf(ctx, order), isolate(order.po_number)) ?? '',
        }))}
        lacking={lacking}
        chosen={[form.poId]}
        onChoose={(id) => set({ poId: id === form.poId ? null : id, brandId: null })}
      />
      {!form.poId && (
        <Chooser
          label={t('po.nt_brand')}
          options={named(brands)}
          lacking={lacking}
          chosen={[form.brandId]}
          onChoose={(id) => set({ brandId: id === form.brandId ? null : id })}
        />
      )}
      <Chooser
        label={t('po.nt_remind')}
        options={REMINDERS.map((key) => ({ key, label: t(`po.remind_${key}`) }))}
        chosen={[form.remind]}
        onChoose={(remind) => set({ remind })}
      />
    </View>
  );
}
