import { useNow } from '@/core/feature/useNow';
import { joinA11y } from '@/ui/text/joinA11y';

import { useBoardCopy } from '../copy/useBoardCopy';
import { Avatar } from '../kit/Avatar';
import { IconTile } from '../kit/IconTile';
import { Pill } from '../kit/Pill';
import { Row } from '../kit/Row';
import type { FoundersTask } from '../task-sheets/task';
import { taskBadge, taskPill, taskSub } from './taskCopy';

interface Props {
  task: FoundersTask;
  onPress?: () => void;
  onLongPress?: () => void;
}

export function TaskRow({ task, ...presses }: Props) {
  const { r, lang } = useBoardCopy();
  const badge = taskBadge(task, lang);
  const { label, tone } = taskPill(task, lang, useNow());
  const [sub, due] = [r(taskSub(task, lang)), r(label)];
  return (
    <Row
      lead={badge.kind === 'initials' ? <Avatar initials={badge.text} /> : <IconTile round {...badge} />}
      title={task.title}
      sub={sub}
      accessibilityLabel={joinA11y(task.title, sub, due)}
      end={<Pill label={due} tone={tone} />}
      {...presses}
    />
  );
}
