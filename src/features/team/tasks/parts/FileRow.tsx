import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Photo } from '@/platform/photo/Photo';
import { Chevron } from '@/ui/list/Chevron';
import { PressRow } from '@/ui/list/PressRow';
import { Tile } from '@/ui/list/Tile';
import { joinA11y } from '@/ui/text/joinA11y';

import { layout } from '../../kit/layout';
import { PersonRow } from '../../kit/PersonRow';

interface Props {
  label: string;
  name?: string | null;
  /** The address of a picked photo, which stands in place of the icon. */
  picture?: string | null;
  onPress?: () => void;
  /** An action beside the row. */
  end?: ReactNode;
}

export const FileRow = ({ label, name, picture, onPress, end }: Props) => (
  <View style={layout.row}>
    <PressRow accessibilityLabel={joinA11y(label, name)} onPress={onPress} style={[layout.grow, styles.row]}>
      {picture ? <Photo uri={picture} style={styles.picture} /> : <Tile tone="stone" icon="doc" />}
      <PersonRow name={label} meta={name} end={onPress && <Chevron />} />
    </PressRow>
    {end}
  </View>
);

const styles = StyleSheet.create({ row: { minHeight: 44 }, picture: { width: 38, height: 38, borderRadius: 13 } });
