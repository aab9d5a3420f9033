import { StyleSheet, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { SearchField } from '@/ui/form/SearchField';
import { type Segment, Segmented } from '@/ui/form/Segmented';

import type { RepLists, RepTab } from '../data/useRepLists';
import { approveAllLabel, segmentsOf } from '../model/rows';
import { ActionButton } from './ActionButton';

interface Props {
  ctx: ViewContext;
  lists: RepLists;
  busy: boolean;
  notice: string | null;
  onApproveAll: () => void;
  onRemove: () => void;
  onAdd: () => void;
  onMove: () => void;
}

/** Which of the lists is shown, and what can be done with it. It stays in view while that one scrolls. */
export function RepControls({ ctx, lists, busy, notice, ...on }: Props) {
  const { t } = ctx;
  const { tab, selected, waitingTotal, counts, mayChange } = lists;
  const segments: Segment<RepTab>[] = [
    { value: 'waiting', label: t('field.clists_seg_waiting'), count: waitingTotal, selected: tab === 'waiting' },
    ...segmentsOf(ctx, counts, tab, (counts?.overlap ?? 0) > 0 || tab === 'overlap'),
  ];
  const approveAll = tab === 'waiting' ? approveAllLabel(ctx, lists.mayApprove, waitingTotal ?? 0) : null;
  return (
    <>
      <Segmented segments={segments} onSelect={lists.open} />
      {tab !== 'waiting' && (
        <SearchField placeholder={t('field.clists_search')} value={lists.text} onChange={lists.search} />
      )}
      {approveAll && (
        <View style={styles.line}>
          <ActionButton kind="primary" icon="check" label={approveAll} disabled={busy} onPress={on.onApproveAll} />
        </View>
      )}
      {tab !== 'waiting' && mayChange && (
        <View style={styles.line}>
          {selected.length > 0 ? (
            <ActionButton
              kind="danger"
              icon="trash"
              label={t('field.clists_remove_n1', { n1: selected.length })}
              disabled={busy}
              onPress={on.onRemove}
            />
          ) : (
            <>
              <ActionButton icon="plus" label={t('field.clists_add')} onPress={on.onAdd} />
              <ActionButton icon="swap" label={t('field.clists_move')} onPress={on.onMove} />
            </>
          )}
        </View>
      )}
      {notice && <ErrorLine text={notice} />}
    </>
  );
}

const styles = StyleSheet.create({ line: { flexDirection: 'row', gap: 8 } });
