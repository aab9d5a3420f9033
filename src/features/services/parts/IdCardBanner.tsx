import { Pressable, StyleSheet, View } from 'react-native';

import { isRtl } from '@/core/format/direction';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { onwardGlyph } from '@/ui/list/Chevron';
import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import type { IdCardBannerVM } from '../model/headerVM';
import { Glow } from './Glow';
import { OwnFace } from './OwnFace';
import { stopsOf } from './stopsOf';

interface Props {
  vm: IdCardBannerVM;
  onOpen: (target: string) => void;
}

/** The light comes from where reading starts; a gradient does not mirror by itself. */
const idCardFinish = (rtl: boolean) => (rtl ? { angle: 225, glowX: 0.85 } : { angle: 135, glowX: 0.15 });

/** The employee's card, and the way to the digital one. */
export function IdCardBanner({ vm, onOpen }: Props) {
  const { target, a11y } = vm;
  return target ? (
    <Pressable accessibilityRole="button" accessibilityLabel={a11y} onPress={() => onOpen(target)} style={buttonStyle}>
      <Front vm={vm} />
    </Pressable>
  ) : (
    <View accessible role="group" accessibilityLabel={a11y} style={[styles.card, styles.still]}>
      <Front vm={vm} />
    </View>
  );
}

function Front({ vm }: Pick<Props, 'vm'>) {
  const { name, role, employeeNo, action, target } = vm;
  const { angle, glowX } = idCardFinish(isRtl());
  return (
    <>
      <GradientFill stops={BODY} angle={angle} radius={RADIUS} />
      <Glow x={glowX} radius={RADIUS} />
      <View style={styles.top}>
        <View style={styles.photo}>
          <GradientFill stops={stopsOf(tokens.heroGradient.stone)} angle={155} />
          <OwnFace vm={vm} fontSize={18} color={onFill} />
        </View>
        <View style={styles.words}>
          <Text variant="heading" numberOfLines={1} style={styles.bright}>
            {name}
          </Text>
          {role && (
            <Text variant="meta" numberOfLines={2} style={styles.muted}>
              {role}
            </Text>
          )}
        </View>
        {/* it looks like a button, so it is there only with a card to open */}
        {target && (
          <View style={styles.code}>
            <LeaveIcon name="qr" size={30} color={tokens.flat.charcoal} />
          </View>
        )}
      </View>
      {(employeeNo || action) && (
        <View style={styles.foot}>
          <Text variant="caption" numberOfLines={1} style={styles.muted}>
            {employeeNo && `${employeeNo.label} `}
            <Text variant="caption" weight="semibold" style={styles.bright}>
              {employeeNo?.value}
            </Text>
          </Text>
          {action && (
            <View style={styles.action}>
              <Text variant="caption" weight="semibold" style={styles.bright}>
                {action}
              </Text>
              <LeaveIcon name={onwardGlyph()} size={14} strokeWidth={2.2} color={onFill} />
            </View>
          )}
        </View>
      )}
    </>
  );
}

const RADIUS = 24;
const { idBanner } = tokens;
const { onFill } = tokens.textColors;
const [light, middle, dark] = idBanner.body;
const BODY = [
  { offset: 0, color: light },
  { offset: 0.6, color: middle },
  { offset: 1, color: dark },
];
const centred = { alignItems: 'center', justifyContent: 'center' } as const;
const styles = StyleSheet.create({
  card: {
    marginTop: 16,
    padding: 16,
    gap: 14,
    borderRadius: RADIUS,
    backgroundColor: middle,
    boxShadow: tokens.flatShadow.idBanner,
  },
  still: { pointerEvents: 'none' },
  top: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  photo: {
    ...centred,
    width: 56,
    height: 56,
    borderRadius: 18,
    borderWidth: 2,
    borderColor: idBanner.photoRing,
    overflow: 'hidden',
  },
  words: { flex: 1, minWidth: 0 },
  bright: { color: onFill },
  muted: { flexShrink: 1, color: idBanner.muted },
  code: { ...centred, width: 52, height: 52, borderRadius: 16, backgroundColor: tokens.surfaces.card },
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    paddingTop: 12,
    borderTopWidth: 1,
    borderTopColor: idBanner.rule,
  },
  action: {
    ...centred,
    flexDirection: 'row',
    gap: 2,
    minHeight: 32,
    paddingStart: 10,
    paddingEnd: 6,
    borderRadius: 12,
    backgroundColor: idBanner.action,
  },
});
const buttonStyle = pressDim(0.85, styles.card);
