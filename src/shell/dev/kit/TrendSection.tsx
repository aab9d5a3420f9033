import { View } from 'react-native';

import { Sparkline } from '@/ui/chart/Sparkline';
import { SparkTrend } from '@/ui/chart/SparkTrend';
import { Wallpaper } from '@/ui/page/Wallpaper';
import { tokens } from '@/ui/theme/tokens';

import { Sample } from './Sample';
import { useSay } from './useSay';

const SALES = [12, 0, 18, 31, 31, 24];

export function TrendSection() {
  const names = useSay()('نيسان أيار حزيران تموز آب أيلول', 'Apr May Jun Jul Aug Sep').split(' ');
  const { primary, successInk } = tokens.textColors;
  return (
    <Sample name="Sparkline · SparkTrend · Wallpaper">
      <View style={{ padding: 16, gap: 16 }}>
        <Wallpaper />
        <Sparkline data={SALES} compareData={[9, 14, 12, 20, 16, 19]} width={220} height={56} withDots />
        <Sparkline data={SALES} width={52} height={20} stroke={successInk} strokeWidth={1.6} withEndDot={false} />
        <Sparkline data={SALES} width={260} height={120} stroke={primary} withArea />
        <SparkTrend months={names.map((m, at) => ({ m, v: SALES[at] ?? 0, now: at === 5 }))} />
      </View>
    </Sample>
  );
}
