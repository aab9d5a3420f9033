import { StyleSheet, View } from 'react-native';

import { TodayAvatar } from '@/ui/people/TodayAvatar';
import { useAccountPhotoSources } from '@/ui/people/usePhotoSources';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { HubModel } from '../model/hubVM';

/** Whose services these are. */
export function HubHeader({ vm }: { vm: HubModel['header'] }) {
  const photos = useAccountPhotoSources({ id: vm.photoId, v: vm.photoV, photoUrl: vm.photoUrl });
  return (
    <View style={styles.row}>
      <View style={styles.words}>
        {vm.greeting && (
          <Text variant="label" numberOfLines={1} style={styles.greeting}>
            {vm.greeting}
          </Text>
        )}
        <Text variant="display" accessibilityRole="header" numberOfLines={1} style={styles.title}>
          {vm.title}
        </Text>
      </View>
      <TodayAvatar initials={vm.initials} tone="trust" size={42} dot={false} photos={photos} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 12, paddingHorizontal: 2, marginBottom: 14 },
  words: { flex: 1, minWidth: 0 },
  greeting: { color: tokens.textColors.secondary },
  title: { color: tokens.textColors.primary },
});
