import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { useNow } from '@/core/feature/useNow';
import { isolateRuns } from '@/core/format/bidi';
import { PulseCta } from '@/ui/button/PulseCta';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { joinCopy, msg } from '../copy/copy';
import { shortDate } from '../copy/dates';
import { useBoardCopy } from '../copy/useBoardCopy';
import { useFoundersWrite } from '../data/foundersWrite';
import { Pill } from '../kit/Pill';
import { WordButton } from '../kit/WordButton';
import { foundersAlertPath } from '../links';
import { FormSheet } from '../task-sheets/FormSheet';
import type { FoundersTask } from '../task-sheets/task';
import { useAfterSheet } from '../task-sheets/useAfterSheet';
import { taskPill, taskSub } from './taskCopy';
import { actOnTask } from './tasksPage';

interface Props {
  /** Null while the sheet is closed. */
  task: FoundersTask | null;
  onClose: () => void;
}

/** One task, to be finished or opened again. */
export function TaskSheet({ task, onClose }: Props) {
  const router = useRouter();
  const { wait, onClosed } = useAfterSheet();
  return (
    <FormSheet target={task} title={task?.title ?? ''} onClose={onClose} onClosed={onClosed}>
      {(shown) => (
        <TaskDetail
          task={shown}
          onDone={onClose}
          onAlert={(id) => {
            wait(() => router.push(foundersAlertPath(id)));
            onClose();
          }}
        />
      )}
    </FormSheet>
  );
}

interface DetailProps {
  task: FoundersTask;
  onDone: () => void;
  onAlert: (id: string) => void;
}

function TaskDetail({ task, onDone, onAlert }: DetailProps) {
  const { t, r, lang } = useBoardCopy();
  const { id, title, note, status, due_date: due, created_by_name: by, source_alert_id: alert } = task;
  const { busy, notice, send } = useFoundersWrite();
  const pill = taskPill(task, lang, useNow());
  const isDone = status === 'done';
  const meta = joinCopy([
    taskSub(task, lang),
    msg('due_on', { date: shortDate(lang, due) ?? due }),
    by ? msg('task_by', { name: isolateRuns(by, lang) }) : null,
  ]);
  async function toggle(): Promise<void> {
    if ((await send(actOnTask(id, isDone ? 'reopen' : 'done')))?.kind === 'done') onDone();
  }
  return (
    <SheetBody>
      <View style={styles.head}>
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <Pill label={r(pill.label)} tone={pill.tone} />
      </View>
      <Text variant="meta" style={styles.meta}>
        {r(meta)}
      </Text>
      {note ? <Text variant="body">{note}</Text> : null}
      {notice && <ErrorLine text={notice} />}
      <PulseCta
        label={t(isDone ? 'founders.task_reopen' : 'founders.task_mark_done')}
        icon={isDone ? 'undo' : 'check'}
        busy={busy}
        onPress={() => void toggle()}
      />
      {alert ? <WordButton role="link" label={t('founders.task_open_alert')} onPress={() => onAlert(alert)} /> : null}
    </SheetBody>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  title: { flex: 1, color: tokens.textColors.primary },
  meta: { color: tokens.textColors.secondary },
});
