import { Pressable, StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import type { PhotoSource } from '@/ui/people/photoSources';
import { TodayAvatar } from '@/ui/people/TodayAvatar';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import type { MeHeaderModel } from '../model/meVM';

interface Props extends MeHeaderModel {
  photos: readonly PhotoSource[];
  /** Missing where the photo cannot be changed. */
  onPhoto?: () => void;
}

const SIZE = 76;

/** Who the phone belongs to. */
export function ProfileHeader({ initials, name, role, manager, photos, onPhoto }: Props) {
  const t = useT();
  const avatar = <TodayAvatar initials={initials} tone="trust" size={SIZE} dot={false} photos={photos} />;
  return (
    <View style={styles.header}>
      {onPhoto ? (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('me.change_photo')}
          hitSlop={6}
          onPress={onPhoto}
          style={pressDim(0.7, null)}
        >
          {avatar}
          <View style={styles.badge}>
            <LeaveIcon name="camera" size={15} color={tokens.textColors.primary} />
          </View>
        </Pressable>
      ) : (
        avatar
      )}
      <View style={styles.words}>
        <Text variant="title" accessibilityRole="header" style={styles.name}>
          {name}
        </Text>
        {role && (
          <Text variant="label" style={styles.line}>
            {role}
          </Text>
        )}
        {manager && (
          <Text variant="meta" style={styles.line}>
            {manager}
          </Text>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingTop: 14,
    paddingBottom: 4,
    paddingHorizontal: 4,
  },
  badge: {
    position: 'absolute',
    bottom: -3,
    end: -3,
    width: 28,
    height: 28,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: tokens.surfaces.card,
    boxShadow: `${tokens.shadow.rim}, ${tokens.shadow.lift1}`,
  },
  words: { flex: 1, minWidth: 0, gap: 2 },
  name: { color: tokens.textColors.primary },
  line: { color: tokens.textColors.secondary },
});
