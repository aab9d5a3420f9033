import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { F6Icon } from '@/ui/icon/F6Icon';
import { onwardGlyph } from '@/ui/list/Chevron';
import { PressRow } from '@/ui/list/PressRow';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { Avatar } from './Avatar';
import type { PersonPhotoRef } from './photoSources';

export interface PersonRowModel<Target> {
  readonly name: string;
  /** Such as the job title and the team. */
  readonly meta?: string | null;
  readonly initials: string;
  readonly photoUrl: string | null;
  readonly avatar: PersonPhotoRef | null;
  /** Handed back to `onOpen`. */
  readonly target: Target;
  readonly a11y: string;
}

interface Props<Target> {
  vm: PersonRowModel<Target>;
  /** A photo that the phone holds already. */
  photo?: string | null;
  onOpen: (target: Target) => void;
}

function PersonRowView<Target>({ vm, photo, onOpen }: Props<Target>) {
  const { name, meta, initials, photoUrl, avatar, target, a11y } = vm;
  return (
    <PressRow accessibilityLabel={a11y} onPress={() => onOpen(target)} style={personRow.row}>
      <View {...hidden()}>
        <Avatar uris={[photo, photoUrl]} person={avatar} initials={initials} size={AVATAR} radius={AVATAR / 2} />
      </View>
      <View style={personRow.words}>
        <Text variant="body" weight="semibold" numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        {meta ? (
          <Text variant="meta" numberOfLines={1} style={styles.meta}>
            {meta}
          </Text>
        ) : null}
      </View>
      <F6Icon name={onwardGlyph()} size={18} color={tokens.textColors.tertiary} />
    </PressRow>
  );
}

/** Somebody in a list of people. */
export const PersonRow = memo(PersonRowView) as typeof PersonRowView;

export const AVATAR = 46;
/** The skeleton of the list has the same measures. */
export const personRow = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 66,
    paddingVertical: 9,
    paddingHorizontal: 14,
  },
  words: { flex: 1, minWidth: 0 },
});
const styles = StyleSheet.create({
  name: { color: tokens.textColors.primary },
  meta: { color: tokens.textColors.secondary, marginTop: 2 },
});
