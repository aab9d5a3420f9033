import { joined } from '@/core/format/joined';
import { useT } from '@/core/lang/useT';
import { Note } from '@/ui/status/Note';

import { Block } from '../../kit/Block';
import { Line } from '../../kit/Line';
import type { TaskDetailVM } from '../model/detailVM';

/** The task, and how the employee stands with it. */
export function TaskHead({ vm: { text, dates, by, cancelledLine, monthClosedNote, mine } }: { vm: TaskDetailVM }) {
  const t = useT();
  return (
    <Block>
      <Line text={text} variant="bodyLarge" ink="primary" selectable />
      <Line text={joined(dates, by)} />
      {cancelledLine && <Note tone="ended" text={cancelledLine} />}
      {mine?.stateLine && <Note tone={mine.state === 'done' ? 'info' : 'success'} text={mine.stateLine} />}
      {mine?.failedLine && <Note tone="danger" text={mine.failedLine} />}
      {mine?.rejectNote && <Note tone="warning" title={t('tasks.sent_back_title')} text={mine.rejectNote} />}
      <Line text={mine?.warnedLine} ink="warning" />
      <Line text={monthClosedNote} ink="tertiary" />
    </Block>
  );
}
