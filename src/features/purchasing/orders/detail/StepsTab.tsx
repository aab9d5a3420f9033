/*
 * Draws the chain of steps of an order as a rail, each with its person, state and date. The steps
 * come from the chain, while the sign that one is not being updated comes from the separately read
 * task list, matched by task id.
 */
import { View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';

import type { PoChain } from '../../data/order';
import type { PoTask } from '../../data/task';
import { Avatar } from '../../kit/Mark';
import { RailStep } from '../../kit/RailStep';
import { QuietLine, Section } from '../../kit/Section';
import { usePoCtx, usePoNav } from '../../kit/usePoCtx';
import { poTaskPath } from '../../links';
import { dateText } from '../../model/dayMath';
import { bilingualTitle, isolated, taskWho } from '../../model/names';
import { chainRows } from '../../model/orderStage';

export function StepsTab({ chain, tasks }: { chain: PoChain | null; tasks: readonly PoTask[] }) {
  const ctx = usePoCtx();
  const { t, lang } = ctx;
  const { open } = usePoNav();
  // A null chain could not be read; a chain without steps is a valid answer with its own text.
  if (!chain?.steps.length) return <QuietLine text={t(chain ? 'po.no_steps' : 'po.couldnt_load')} />;
  return (
    <Section>
      <View>
        {chainRows(chain.steps).map(({ step, state }, at) => {
          const who = taskWho(ctx, step);
          const due = step.due_date && t('po.due', { date: dateText(step.due_date, lang) });
          // Used only for rows in the state 'done'. A cancelled step also has its word here, so
          // that it does not read as completed by someone.
          const ended =
            step.status === 'cancelled'
              ? t('po.st_cancelled')
              : joined(isolated(who), dateText(step.completed_at, lang));
          // When the tasks could not be read the order screen passes an empty list, so no step
          // gets this badge.
          const isQuiet = tasks.some(({ id, not_updating }) => id === step.task_id && not_updating);
          // The note depends on the state: how it ended for 'done', a wait for the previous step
          // for 'wait', and otherwise the due date if there is one. Rows in the state 'later'
          // cannot be opened, but those in 'wait' can.
          return (
            <RailStep
              key={step.task_id}
              state={state}
              ink="dangerInk"
              label={isolateText(bilingualTitle(step.title, lang))}
              note={state === 'done' ? ended : state === 'wait' ? t('po.chain_after_previous') : due}
              badge={isQuiet ? { tone: 'amber', text: t('po.not_updating') } : null}
              isLast={at === chain.steps.length - 1}
              trailing={who ? <Avatar name={who} /> : null}
              onPress={state === 'later' ? undefined : () => open(poTaskPath(step.task_id))}
            />
          );
        })}
      </View>
    </Section>
  );
}
