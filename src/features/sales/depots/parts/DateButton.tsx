/*
 * Shows the chosen days as a button and opens a sheet to change them. The sheet edits a draft of
 * its own, by shortcut or by single days, and hands it to onApply only when the user confirms.
 * Closing takes two steps: the sheet first turns invisible, and once it reports that it has
 * closed, the button unmounts it. Each opening therefore starts from the range in force.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { baghdadDay } from '@/core/format/days';
import type { ViewContext } from '@/core/format/viewContext';
import { dayRange } from '@/core/format/when';
import { DateField } from '@/ui/form/DateField';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { PressRow } from '@/ui/list/PressRow';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Choices } from '../../bi/Choices';
import { Group } from '../../bi/Group';
import { SheetFoot } from '../../bi/SheetFoot';
import { SheetTitle } from '../../bi/SheetTitle';
import {
  dateButton,
  DAY_SHORTCUT_KEYS,
  DAY_SHORTCUTS,
  type DayRange,
  pickDay,
  shortcutOf,
  shortcutRange,
} from '../dayRanges';

interface Props {
  ctx: ViewContext;
  range: DayRange;
  /**
   * Gets both ends together, once per confirmation, never a half-made choice.
   */
  onApply: (range: DayRange) => void;
}

/** The days in force, and the sheet to choose others. */
export function DateButton({ ctx, range, onApply }: Props) {
  // Governs whether the sheet is mounted, not whether it is visible; DateSheet keeps that for
  // itself.
  const [isOpen, setOpen] = useState(false);
  const vm = dateButton(ctx, range);
  return (
    <>
      <PressRow accessibilityLabel={joinA11y(vm.head, vm.range)} onPress={() => setOpen(true)} style={styles.button}>
        <Text variant="label" weight="semibold" numberOfLines={1} style={styles.head}>
          {vm.head}
        </Text>
        <Text variant="label" style={styles.range}>
          {vm.range}
        </Text>
        <PulseIcon name="chevd" size={14} color={textColors.secondary} />
      </PressRow>
      {isOpen && <DateSheet ctx={ctx} range={range} onApply={onApply} onClosed={() => setOpen(false)} />}
    </>
  );
}

function DateSheet({ ctx, range, onApply, onClosed }: Props & { onClosed: () => void }) {
  // Taken from `range` at mounting only. Cancelling needs no undo, because the draft goes away
  // with the sheet.
  const [draft, setDraft] = useState(range);
  const [visible, setVisible] = useState(true);
  // Calling onClosed here instead would unmount the sheet at once, before PulseSheet has finished
  // closing.
  const close = () => setVisible(false);
  const apply = () => {
    onApply(draft);
    close();
  };
  // The marked shortcut is derived from the draft and not stored, so days picked by hand also mark
  // a shortcut when they match one, and changing a day clears the mark when they no longer do.
  const [title, chosen] = [ctx.t('sales.period'), shortcutOf(ctx.now, draft)];
  // Both date fields stop at today in Baghdad. Noon UTC is used for that limit because it falls on
  // the same calendar date in zones from UTC-12 to UTC+11, where midnight would slip to the day
  // before west of Greenwich. A day that passes the other end moves that end along, through
  // pickDay.
  return (
    <PulseSheet
      scroll
      visible={visible}
      onClose={close}
      onClosed={onClosed}
      accessibilityLabel={title}
      header={<SheetTitle title={title} sub={ctx.t('sales.depots_dates_apply')} />}
      footer={
        <SheetFoot
          apply={ctx.t('sales.bi_show_results')}
          onApply={apply}
          reset={ctx.t('common.cancel')}
          onReset={close}
        />
      }
    >
      <SheetBody>
        <Group label={ctx.t('sales.bi_shortcuts')}>
          <Choices
            single
            choices={DAY_SHORTCUT_KEYS.map((key) => ({
              key,
              label: ctx.t(DAY_SHORTCUTS[key]),
              selected: key === chosen,
            }))}
            onPress={(key) => setDraft(shortcutRange(ctx.now, key))}
          />
        </Group>
        <Group label={ctx.t('sales.or_date_range')}>
          <View style={styles.ends}>
            {(['from', 'to'] as const).map((end) => (
              <View key={end} style={styles.end}>
                <DateField
                  label={ctx.t(`sales.date_${end}`)}
                  value={draft[end]}
                  display={dayRange(ctx, draft[end], draft[end])}
                  maximumDate={Date.parse(`${baghdadDay(ctx.now)}T12:00:00Z`)}
                  onChange={(day) => setDraft(pickDay(draft, end, day))}
                />
              </View>
            ))}
          </View>
        </Group>
        <Group label={ctx.t('sales.cancelled_orders')} hint={ctx.t('sales.depots_cancel_hint')} />
      </SheetBody>
    </PulseSheet>
  );
}

/**
 * The components above use these constants, which works because they run only after the whole
 * module has loaded.
 */
const { textColors, surfaces, flatShadow } = tokens;
const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 44,
    paddingHorizontal: 14,
    borderRadius: 16,
    backgroundColor: surfaces.card,
    boxShadow: flatShadow.hair,
  },
  head: { flex: 1, color: textColors.primary },
  range: { color: textColors.secondary },
  ends: { flexDirection: 'row', gap: 8 },
  end: { flex: 1 },
});
