/*
 * Shows a task as a line that opens it, with a checkbox beside it where the task may be marked
 * done. The row keeps no state of its own: a tap hands the task to onDone, and the box follows
 * task.status.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { CheckBox } from '@/ui/form/CheckBox';

import type { PoTask } from '../data/task';
import { poTaskPath } from '../links';
import { mayMarkDone, taskRowVM } from '../model/tasks';
import { ListLine } from './ListLine';
import { box } from './look';
import { usePoCtx, usePoNav } from './usePoCtx';

interface Props {
  task: PoTask;
  isLate?: boolean;
  /**
   * Without it there is no checkbox, whatever the task allows.
   */
  onDone?: (task: PoTask) => void;
}

/**
 * memo compares the props by identity, so a changed task has to arrive as a new object, and an
 * onDone made anew at each render defeats it.
 */
export const TaskRow = memo(function TaskRow({ task, isLate, onDone }: Props) {
  const ctx = usePoCtx();
  const { open } = usePoNav();
  const { title, meta, badge } = taskRowVM(ctx, task, isLate);
  const isDone = task.status === 'done';
  return (
    <View style={box.row}>
      <View style={box.grow}>
        <ListLine title={title} sub={meta} badge={badge} badgeBelow onPress={() => open(poTaskPath(task.id))} />
      </View>
      {onDone && mayMarkDone(task) && (
        <Press
          accessibilityRole="checkbox"
          accessibilityLabel={`${ctx.t('po.mark_done')}: ${title}`}
          selected={isDone}
          disabled={isDone}
          onPress={() => onDone(task)}
          style={styles.done}
        >
          <CheckBox on={isDone} />
        </Press>
      )}
    </View>
  );
});

const styles = StyleSheet.create({ done: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' } });
