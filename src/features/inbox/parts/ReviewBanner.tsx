import { StyleSheet, View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { Tile } from '@/ui/list/Tile';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { StateCard } from '@/ui/status/StateCard';
import { StatusBanner } from '@/ui/status/StatusBanner';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { tokens } from '@/ui/theme/tokens';

import type { Banner } from '../model/reviewVM';

/** What has become of the decision, above everything else. */
export function ReviewBanner({ banner }: { banner: Banner }) {
  switch (banner.kind) {
    case 'queued':
      return <StatusBanner variant="offline" icon="clock" text={banner.text} />;
    case 'sending':
      return <Strip text={banner.text} fill={surfaces.infoFill} ink={textColors.blueInk} />;
    case 'sent':
      return <Strip text={banner.text} fill={surfaces.successFill} ink={textColors.successInk} />;
    case 'conflict':
      return <AmberCard title={banner.title} body={banner.body} icon="alert" />;
    case 'changed':
      return <AmberCard title={banner.title} body={banner.body} icon="refresh" />;
    case 'failed':
      return <ErrorBanner text={banner.title} />;
    case 'not_waiting':
      return (
        <View accessible accessibilityRole="alert" accessibilityLabel={banner.text}>
          <StateCard icon="inbox" tone="stone" title={banner.text} />
        </View>
      );
    default:
      return null; // from a newer view-model
  }
}

function Strip({ text, fill, ink }: { text: string; fill: string; ink: string }) {
  return (
    <View accessibilityLiveRegion="polite" style={[styles.strip, { backgroundColor: fill }]}>
      <Text variant="label" style={{ color: ink }}>
        {text}
      </Text>
    </View>
  );
}

interface AmberProps {
  title: string;
  body: string | null;
  icon: IconName;
}

/** Something happened that the approver did not expect. */
function AmberCard({ title, body, icon }: AmberProps) {
  return (
    <View accessible accessibilityRole="alert" accessibilityLabel={joinA11y(title, body)} style={styles.amber}>
      <GradientFill stops={WARM} radius={21} />
      <Tile tone="amber" icon={icon} />
      <View style={styles.words}>
        <Text variant="body" weight="semibold" style={styles.title}>
          {title}
        </Text>
        {body ? (
          <Text variant="meta" style={styles.body}>
            {body}
          </Text>
        ) : null}
      </View>
    </View>
  );
}

const { surfaces, textColors } = tokens;
const WARM = [
  { offset: 0, color: '#FFFCF6' },
  { offset: 1, color: tokens.tone.amber.bg },
];
const styles = StyleSheet.create({
  strip: { minHeight: 48, justifyContent: 'center', paddingVertical: 10, paddingHorizontal: 14, borderRadius: 18 },
  amber: {
    flexDirection: 'row',
    gap: 12,
    padding: 14,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: 'rgba(216,154,43,0.30)',
    backgroundColor: tokens.tone.amber.bg,
  },
  words: { flex: 1, justifyContent: 'center', gap: 3 },
  title: { color: textColors.primary },
  body: { color: textColors.secondary },
});
