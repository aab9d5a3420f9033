/*
 * Draws one item of the directory list, whatever its type. The switch on item.type also narrows
 * the item, so each branch can read just the fields that its type has. Only rows need more than
 * the item holds: they make their texts and look up a photo while being drawn.
 */
import { StyleSheet, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { CardSlice } from '@/ui/list/CardSlice';
import { Divider } from '@/ui/list/Divider';
import { MessageCard } from '@/ui/looks/collect/MessageCard';
import { PersonRow } from '@/ui/people/PersonRow';
import { SkeletonRows } from '@/ui/people/SkeletonRows';
import { TextPill } from '@/ui/status/TextPill';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';
import { FLAT_PILL } from '@/ui/theme/tones';

import type { DirectoryPerson } from '../../colleagues';
import { useLibraryPhoto } from '../data/libraryPhoto';
import { type DirectoryItem, rowVM } from '../model/directoryVM';

/**
 * onOpen receives the row's path, and onClear serves the button of a message card.
 */
interface Props {
  ctx: ViewContext;
  item: DirectoryItem;
  onOpen: (target: string) => void;
  onClear: () => void;
}

export function DirectoryCell({ ctx, item, onOpen, onClear }: Props) {
  switch (item.type) {
    case 'section':
      return (
        <View accessible accessibilityRole="header" accessibilityLabel={item.a11y} style={styles.section}>
          <Text variant="heading" numberOfLines={1} style={styles.title}>
            {item.title}
          </Text>
          <TextPill text={String(item.count)} height={22} {...FLAT_PILL.stone} />
        </View>
      );
    // The divider belongs to the lower of two rows, so the first row has none and a team of one
    // shows no line.
    case 'row':
      return (
        <CardSlice first={item.first} last={item.last}>
          {!item.first && <Divider />}
          <ColleagueRow ctx={ctx} person={item.person} onOpen={onOpen} />
        </CardSlice>
      );
    case 'skeleton':
      return <SkeletonRows a11y={item.text} />;
    case 'footer':
      return (
        <Text variant="caption" style={styles.footer}>
          {item.text}
        </Text>
      );
    case 'message':
      return <MessageCard {...item.message} onAction={onClear} />;
  }
}

/**
 * A component of its own, because useLibraryPhoto is a hook: called inside the switch, it would
 * run for some item types and not for others, and a cell given another item would break the order
 * of hooks.
 */
function ColleagueRow({ ctx, person, onOpen }: Pick<Props, 'ctx' | 'onOpen'> & { person: DirectoryPerson }) {
  return <PersonRow vm={rowVM(ctx, person)} photo={useLibraryPhoto(person)} onOpen={onOpen} />;
}

const styles = StyleSheet.create({
  section: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingTop: 14, paddingBottom: 8, paddingStart: 2 },
  title: { flexShrink: 1, color: tokens.textColors.primary },
  footer: { color: tokens.textColors.secondary, paddingTop: 16, textAlign: 'center' },
});
