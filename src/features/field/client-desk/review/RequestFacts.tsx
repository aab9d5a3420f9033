import { View } from 'react-native';

import { isolateNumber, toLatinDigits } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { metresBetween, type Point } from '@/core/format/metresBetween';
import { phoneLinks } from '@/core/format/phoneLinks';
import { useT } from '@/core/lang/useT';
import { openLink } from '@/platform/links/openLink';
import type { GlassIconName } from '@/ui/looks/glass/glassGlyphs';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';

import { Hint } from '../../kit/captions';
import { TONES } from '../../kit/ink';
import { look } from '../../kit/look';
import { Tag } from '../../kit/Tag';
import { TextLink } from '../../kit/TextLink';
import { metres, type RepAt, type Spot } from '../data/evidence';

const FAR_M = 100;
const SAME_SPOT_M = 30;

interface Props {
  phone: string | null;
  repAt: RepAt | null;
  photo: Spot | null;
  pin: Point | null;
  /** The pin's. */
  accuracy?: number | null;
  offline?: boolean;
  locked?: boolean;
}

export function RequestFacts({ phone, repAt, photo, pin, accuracy = null, offline, locked }: Props) {
  const t = useT();
  const number = toLatinDigits(phone ?? '');
  const { call } = phoneLinks(phone);
  const fromPin = photo && pin && metresBetween(photo, pin);
  const photoText =
    photo &&
    joined(
      t(pin ? 'approval.photoFromPin' : 'approval.photoAt', { m: metres(fromPin), acc: metres(photo.accuracy_m) }),
      repAt && metresBetween(photo, repAt) <= SAME_SPOT_M ? t('approval.photoSameAsRep') : null,
    );
  return (
    <View style={{ gap: 4 }}>
      {number ? (
        <TextLink icon="call-outline" label={isolateNumber(number)} onPress={() => void (call && openLink(call))} />
      ) : (
        <FactRow icon="call-outline" text={t('approval.noPhone')} />
      )}
      {repAt && (
        <FactRow
          icon="walk-outline"
          text={t('approval.repStood', { m: metres(repAt.distance_m), acc: metres(repAt.accuracy_m) })}
          warn={(repAt.distance_m ?? 0) > FAR_M}
        />
      )}
      {photoText ? <FactRow icon="camera-outline" text={photoText} warn={(fromPin ?? 0) > FAR_M} /> : null}
      {accuracy !== null && <FactRow icon="locate-outline" text={t('approval.pinAccuracy', { m: metres(accuracy) })} />}
      {(offline || locked) && (
        <View style={look.wrap}>
          {offline && <Tag tone="amber" label={t('approval.offline')} />}
          {locked && <Tag tone="green" label={t('approval.locked')} />}
        </View>
      )}
    </View>
  );
}

const FactRow = ({ icon, text, warn = false }: { icon: GlassIconName; text: string; warn?: boolean }) => (
  <View style={look.line}>
    <GlassIcon name={icon} size={15} color={TONES[warn ? 'amber' : 'gray'].fg} />
    <View style={look.grow}>
      <Hint text={text} tone={warn ? 'amber' : undefined} />
    </View>
  </View>
);
