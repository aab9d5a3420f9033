import { View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { tokens } from '@/ui/theme/tokens';

/** `share` runs from 0 to 1; null draws nothing. */
export function UploadBar({ share }: { readonly share: number | null }) {
  const t = useT();
  if (share === null) return null;
  const percent = Math.round(share * 100);
  return (
    <View
      accessibilityRole="progressbar"
      accessibilityLabel={t('design.uploading')}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={percent}
      style={{ height: 4, borderRadius: 2, backgroundColor: tokens.tint.track }}
    >
      <View
        style={{
          width: `${Math.max(4, percent)}%`,
          height: 4,
          borderRadius: 2,
          backgroundColor: tokens.status.info.ink,
        }}
      />
    </View>
  );
}
