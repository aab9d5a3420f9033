/*
 * Draws tags as small tinted pills, singly, as a wrapping row or as the plum badge. All of them
 * take their colours from TONES.
 */
import { StyleSheet, View } from 'react-native';

import { TextPill } from '@/ui/status/TextPill';
import { tokens } from '@/ui/theme/tokens';
import { PILL, type Tint } from '@/ui/theme/tones';

import type { Tag, TagTone } from '../model/pharmacyItem';

/**
 * PILL is spread first, so plum and orange here win over entries of the same name.
 */
const TONES: Readonly<Record<TagTone, Tint>> = {
  ...PILL,
  plum: { fill: tokens.directFill, ink: tokens.directInk },
  orange: { fill: '#FCE8D6', ink: '#8A3B07' },
};

export const TagPill = ({ tag: { text, tone } }: { tag: Tag }) => (
  <TextPill text={text} height={24} weight="semibold" {...TONES[tone]} />
);

/**
 * An empty list draws no row, so it leaves no gap in the parent. Texts serve as keys and must
 * differ within one list.
 */
export const Tags = ({ tags }: { tags: readonly Tag[] }) =>
  tags.length > 0 && (
    <View style={styles.line}>
      {tags.map((tag) => (
        <TagPill key={tag.text} tag={tag} />
      ))}
    </View>
  );

/** That the pharmacy buys past the representatives. */
export const Badge = ({ text }: { text: string }) => (
  <TextPill text={text} height={20} variant="micro" {...TONES.plum} />
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
});
