/*
 * Shows one kind of request as a tappable row, with an optional red chip and, where a pin context
 * is provided, a pin control beside it. The divider is drawn above each row but the first.
 */
import { memo, use } from 'react';
import { StyleSheet, View } from 'react-native';

import { Divider } from '@/ui/list/Divider';
import { Row } from '@/ui/list/Row';
import { Pill } from '@/ui/status/Pill';

import type { PickerRow } from '../requestPicker';
import { PinContext } from '../requestPins';

interface Props {
  row: PickerRow;
  first: boolean;
  onOpen: (path: string) => void;
}

/** Something that the employee may ask for. */
export const NewRequestRow = memo(function NewRequestRow({ row, first, onOpen }: Props) {
  const { tone, icon, title, sub, chip, target } = row;
  // Memo skips a render when the props are unchanged, but a new context value still gets through.
  // With a null context, the row simply has no pin.
  const pins = use(PinContext);
  return (
    <>
      {!first && <Divider />}
      <View style={styles.line}>
        <View style={styles.row}>
          <Row
            tile={tone}
            icon={icon}
            title={title}
            meta={sub}
            target={target}
            onOpen={onOpen}
            a11yExtra={chip}
            trailing={chip ? <Pill pill={{ tone: 'red', label: chip }} /> : null}
            chevron={false}
          />
        </View>
        {pins && <pins.Pin row={row} />}
      </View>
    </>
  );
});

/**
 * The zero minimum width lets a long title shrink instead of pushing the pin off the line.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', paddingEnd: 8 },
  row: { flex: 1, minWidth: 0 },
});
