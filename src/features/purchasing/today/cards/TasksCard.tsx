import { useRouter } from 'expo-router';

import { useT } from '@/core/lang/useT';
import { LinkButton } from '@/ui/button/LinkButton';

import type { PoTask } from '../../data/task';
import { Section } from '../../kit/Section';
import { TaskRow } from '../../kit/TaskRow';
import { PO_PATHS } from '../../links';
import type { BadgeTone } from '../../model/tone';

const MOST_SHOWN = 8;

interface Props {
  title: string;
  tone?: BadgeTone;
  tasks: readonly PoTask[];
  areLate?: boolean;
}

export function TasksCard({ tasks, areLate, ...card }: Props) {
  const t = useT();
  const router = useRouter();
  if (tasks.length === 0) return null;
  return (
    <Section {...card} count={tasks.length}>
      {tasks.slice(0, MOST_SHOWN).map((task) => (
        <TaskRow key={task.id} task={task} isLate={areLate} />
      ))}
      {tasks.length > MOST_SHOWN && (
        <LinkButton small label={t('po.all_tasks')} onPress={() => router.navigate(PO_PATHS.tasks)} />
      )}
    </Section>
  );
}
