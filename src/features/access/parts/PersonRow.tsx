import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { innerRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

import { groupPhoneDisplay } from '../model/phoneDisplay';
import { InitialsAvatar } from './InitialsAvatar';

interface Props {
  fullName: string | null;
  phone: string | null;
}

/** Whose account it is. */
export function PersonRow({ fullName, phone }: Props) {
  if (!fullName && !phone) return null;
  return (
    <View style={styles.row}>
      <InitialsAvatar name={fullName ?? ''} size={44} />
      <View style={styles.words}>
        {fullName ? (
          <Text variant="bodyLarge" numberOfLines={1} style={styles.name}>
            {fullName}
          </Text>
        ) : null}
        {phone ? (
          <Text variant="meta" style={styles.phone}>
            {groupPhoneDisplay(phone)}
          </Text>
        ) : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderRadius: 22,
    backgroundColor: tokens.surfaces.card,
    ...innerRing(1, tokens.line.hair, { x: 14, y: 12 }),
  },
  words: { flex: 1, gap: 2 },
  name: { color: tokens.textColors.primary },
  phone: { color: tokens.textColors.secondary, writingDirection: 'ltr' },
});
