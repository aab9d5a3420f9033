/*
 * Lays a movable map over the whole screen, with a close button at the top and the legend in a
 * card at the bottom. It gets the same points, lines and maps as the still preview, but works out
 * its own region. Closing is left to the owner: both the button and the overlay's close request
 * call onClose, and the owner unmounts the screen.
 */
import { StyleSheet } from 'react-native';
import Animated, { SlideInDown } from 'react-native-reanimated';

import { useT } from '@/core/lang/useT';
import type { NativeMaps } from '@/platform/maps/port';
import { Overlay } from '@/platform/overlay/Overlay';
import { RoundIcon } from '@/ui/button/RoundIcon';
import { PulseCard } from '@/ui/list/PulseCard';
import { ModalSafeArea } from '@/ui/page/ModalSafeArea';
import { useIsCovered } from '@/ui/sheet/SheetsHidden';
import { useLaysBare } from '@/ui/sheet/TapShield';
import { joinA11y } from '@/ui/text/joinA11y';
import { tokens } from '@/ui/theme/tokens';

import { MapLegend } from './MapLegend';
import { Pins } from './Pins';
import { region, type VisitMap } from './region';

interface Props {
  vm: VisitMap;
  maps: NativeMaps;
  onClose: () => void;
}

/** The map over the whole screen, to look around in. */
export function MapScreen({ vm: { start, client, lines }, maps, onClose }: Props) {
  // The three hooks stand before the early return, because React needs them called in the same
  // order on every render.
  const t = useT();
  const covered = useIsCovered();
  useLaysBare();
  // The least span is a little smaller than the preview's 0.0015, so close points start out larger
  // here: a single point gets 0.0012 each way.
  const shown = region([start, client], 0.0012);
  if (!shown) return null;
  return (
    <Overlay label={joinA11y(...lines.map(({ label }) => label))} covered={covered} onRequestClose={onClose}>
      <Animated.View entering={SlideInDown} style={styles.page}>
        <maps.MapView initialRegion={shown} style={styles.fill} toolbarEnabled={false}>
          <Pins maps={maps} start={start} client={client} />
        </maps.MapView>
        <ModalSafeArea edges={['top']} extra={12} style={styles.top}>
          <RoundIcon icon="cross" accessibilityLabel={t('card.close')} onPress={onClose} />
        </ModalSafeArea>
        <ModalSafeArea edges={['bottom']} extra={12} style={styles.bottom}>
          <PulseCard style={styles.legend}>
            <MapLegend lines={lines} inWords={false} />
          </PulseCard>
        </ModalSafeArea>
      </Animated.View>
    </Overlay>
  );
}

/**
 * The map fills the page absolutely, and the two bars come after it in the tree so that they are
 * drawn on top.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: tokens.surfaces.sunken },
  fill: StyleSheet.absoluteFill,
  top: { alignItems: 'flex-end', paddingHorizontal: 12 },
  bottom: { position: 'absolute', bottom: 0, start: 0, end: 0, paddingHorizontal: 12 },
  legend: { padding: 14 },
});
