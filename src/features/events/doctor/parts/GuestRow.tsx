import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Tile } from '@/ui/list/Tile';
import { joinA11y } from '@/ui/text/joinA11y';

import { Words } from '../../kit/Words';
import type { GuestVM } from '../model/guestVM';

export const GuestRow = ({
  vm: { name, meta, phone, dial },
  onDial,
}: {
  vm: GuestVM;
  onDial: (url: string) => void;
}) => (
  <View style={styles.row}>
    <Words title={name} lines={[meta, phone]} />
    {dial && (
      <Press accessibilityLabel={joinA11y(name, phone)} hitSlop={6} dim={0.8} onPress={() => onDial(dial)}>
        <Tile tone="green" icon="phone" />
      </Press>
    )}
  </View>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14 } });
