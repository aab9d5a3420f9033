import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { type AvatarTone, TodayAvatar } from './TodayAvatar';
import { useAccountPhotoSources } from './usePhotoSources';

export interface TodayHeaderModel {
  readonly photoId: string | null;
  readonly photoV: number | null | undefined;
  readonly photoUrl: string | null;
  readonly initials: string;
  readonly tone: AvatarTone;
  readonly date: string;
  readonly greeting: string;
}

/** The signed-in employee, the day, and a greeting. */
export function TodayHeader({ vm }: { vm: TodayHeaderModel }) {
  const { photoId, photoV, photoUrl, initials, tone, date, greeting } = vm;
  const photos = useAccountPhotoSources({ id: photoId, v: photoV, photoUrl });
  return (
    <View style={styles.row}>
      <TodayAvatar initials={initials} tone={tone} photos={photos} />
      <View style={styles.words}>
        <Text variant="meta" weight="medium" style={styles.date}>
          {date}
        </Text>
        <Text variant="display" accessibilityRole="header" numberOfLines={2} style={styles.greeting}>
          {greeting}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  words: { flex: 1, minWidth: 0 },
  date: { color: tokens.textColors.secondary },
  greeting: { color: tokens.textColors.primary },
});
