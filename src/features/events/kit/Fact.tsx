import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { Tile } from '@/ui/list/Tile';

import { Words } from './Words';

interface Props {
  icon: IconName;
  title: string;
  meta?: string | null;
  /** At its end, such as a link. */
  children?: ReactNode;
}

/** When or where an event is. */
export const Fact = ({ icon, title, meta = null, children }: Props) => (
  <View style={styles.row}>
    <Tile tone={icon === 'cal' ? 'trust' : 'stone'} icon={icon} />
    <Words title={title} lines={[meta]} />
    {children}
  </View>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 12 } });
