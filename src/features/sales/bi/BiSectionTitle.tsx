/*
 * Draws a section title with an optional quiet line beneath it. Every prop but `sub` goes on to
 * SectionTitle untouched.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { SectionTitle } from '@/ui/list/SectionTitle';

import { SubLine } from './SubLine';

export const BiSectionTitle = ({ sub, ...title }: ComponentProps<typeof SectionTitle> & { sub?: string | null }) => (
  <View style={styles.block}>
    <SectionTitle {...title} />
    {sub ? (
      <View style={styles.sub}>
        <SubLine text={sub} />
      </View>
    ) : null}
  </View>
);

/**
 * The negative margins pull the block towards the card above and the quiet line towards its title.
 */
const styles = StyleSheet.create({
  // the card above has left some space already
  block: { marginTop: -14 },
  sub: { marginTop: -8, marginBottom: 10, paddingHorizontal: 2 },
});
