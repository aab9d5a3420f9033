import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';

const GREEN = '#2f7d4f';

interface Props {
  verified: boolean;
  size?: number;
}

/** Whether somebody has confirmed the client's place. */
export function ClientPin({ verified, size = 14 }: Props) {
  const label = useT()(verified ? 'clientPin.verified' : 'clientPin.unverified');
  return (
    <View accessible role="img" accessibilityLabel={label}>
      {verified ? (
        <>
          <GlassIcon name="location" size={size} color={GREEN} />
          {/* its ground closes the hole in the pin */}
          <View style={[styles.tick, { top: size * 0.18, start: size / 4, borderRadius: size / 4 }]}>
            <GlassIcon name="checkmark" size={size / 2} color="#FFFFFF" />
          </View>
        </>
      ) : (
        <GlassIcon name="location-outline" size={size} color={GX.label2} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ tick: { position: 'absolute', backgroundColor: GREEN } });
