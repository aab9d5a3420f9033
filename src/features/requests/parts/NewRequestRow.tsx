import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { RequestPin } from '@/features/services/RequestPin';
import { Divider } from '@/ui/shared/Divider';
import { Pill } from '@/ui/shared/Pill';
import { Row } from '@/ui/shared/Row';

import type { PickerRow } from '../requestPicker';

interface Props {
  row: PickerRow;
  first: boolean;
  onOpen: (path: string) => void;
}

/** Something that the employee may ask for. */
export const NewRequestRow = memo(function NewRequestRow({ row, first, onOpen }: Props) {
  const { tone, icon, title, sub, chip, target } = row;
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
        <RequestPin row={row} />
      </View>
    </>
  );
});

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', paddingEnd: 8 },
  row: { flex: 1, minWidth: 0 },
});
