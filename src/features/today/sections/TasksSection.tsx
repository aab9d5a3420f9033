import { TASKS_PATH } from '@/features/team/links';

import { TasksCard } from '../parts/TasksCard';
import { SectionFrame } from './SectionFrame';
import type { LateSectionProps } from './sectionProps';

export const TasksSection = ({ view: { act }, cards: { tasks } }: LateSectionProps) =>
  tasks && (
    <SectionFrame>
      <TasksCard vm={tasks} target={TASKS_PATH} onOpen={act.open} />
    </SectionFrame>
  );
