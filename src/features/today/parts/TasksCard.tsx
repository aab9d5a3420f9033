import { StyleSheet, View } from 'react-native';

import { joined } from '@/core/format/joined';
import { useT } from '@/core/lang/useT';
import { NEW_TASK_PATH } from '@/features/team/links';
import type { TasksTodayCardVM } from '@/features/team/useTasksCard';
import { Press } from '@/ui/button/Press';
import { Card } from '@/ui/list/Card';
import { Tile } from '@/ui/list/Tile';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { RowShell, RowWords } from './RowShell';

interface Props {
  vm: TasksTodayCardVM;
  target: string;
  onOpen: (target: string) => void;
}

/** The button stands beside the row, not in it: a screen reader does not reach a button inside another. */
export function TasksCard({ vm, target, onOpen }: Props) {
  const t = useT();
  return (
    <Card>
      <View style={styles.line}>
        <View style={styles.row}>
          <RowShell target={target} onOpen={onOpen} label={vm.a11y}>
            {(trailing) => (
              <>
                <Tile tone={vm.review ? 'amber' : 'blue'} icon="check" />
                <RowWords title={vm.title} meta={joined(vm.open, vm.review, vm.give)} />
                {!vm.canGive && trailing}
              </>
            )}
          </RowShell>
        </View>
        {vm.canGive && (
          <Press
            accessibilityLabel={t('tasks.row_new')}
            hitSlop={6}
            dim={0.8}
            onPress={() => onOpen(NEW_TASK_PATH)}
            style={styles.give}
          >
            <Text narrow variant="caption" weight="semibold" style={styles.label}>
              {`+ ${t('tasks.row_new')}`}
            </Text>
          </Press>
        )}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center' },
  row: { flex: 1, minWidth: 0 },
  give: {
    justifyContent: 'center',
    minHeight: 36,
    marginEnd: 14,
    paddingHorizontal: 12,
    borderRadius: 18,
    backgroundColor: tokens.brand.red,
  },
  label: { color: tokens.textColors.onFill },
});
