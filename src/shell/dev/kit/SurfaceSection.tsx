import { View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { PulseCard } from '@/ui/list/PulseCard';
import { Halo } from '@/ui/page/Halo';
import { LogoTopLine } from '@/ui/page/LogoTopLine';
import { StateCard } from '@/ui/status/StateCard';
import { StatusBanner } from '@/ui/status/StatusBanner';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Sample } from './Sample';
import { useSay } from './useSay';

const nothing = () => undefined;

export function SurfaceSection() {
  const say = useSay();
  return (
    <>
      <Sample name="LogoTopLine">
        <LogoTopLine />
      </Sample>
      <Sample name="StatusBanner">
        <StatusBanner variant="attention" text={say('3 تغييرات بانتظار الإرسال', '3 changes waiting to be sent')} />
        <StatusBanner variant="offline" text={say('أنت غير متصل بالإنترنت', 'You are offline')} />
        <StatusBanner variant="offline" icon="clock" text={say('آخر تحديث أمس 4:20', 'Updated yesterday 4:20')}>
          <Text variant="meta" style={{ color: tokens.textColors.offlineInk }}>
            {say('ستصل الأرقام الجديدة عند عودة الاتصال.', 'New figures arrive when you are back online.')}
          </Text>
        </StatusBanner>
      </Sample>
      <Sample name="PulseCard">
        <PulseCard style={{ padding: 18, gap: 4 }}>
          <Text variant="label" style={{ color: tokens.textColors.secondary }}>
            {say('مبيعات الشهر', 'Sales this month')}
          </Text>
          <Text variant="figure">184.6</Text>
        </PulseCard>
      </Sample>
      <Sample name="StateCard">
        <StateCard
          icon="inbox"
          title={say('لا توجد طلبات بعد', 'No requests yet')}
          body={say(
            'تظهر هنا الطلبات التي ترسلها وما وصلت إليه.',
            'The requests you send appear here, with where they stand.',
          )}
          note={say('يبقى الطلب محفوظاً حتى بدون اتصال.', 'A request is kept even when you are offline.')}
        >
          <PulseCta label={say('طلب جديد', 'New request')} icon="plus" onPress={nothing} />
          <GhostButton label={say('تحديث', 'Refresh')} onPress={nothing} />
        </StateCard>
        <StateCard icon="check" tone="green" title={say('تم إرسال الطلب', 'Request sent')} />
      </Sample>
      <Sample name="class names">
        <View className="gap-1 rounded-2xl border border-surface-muted bg-surface-subtle px-5 py-4">
          <Text variant="label" className="text-crm-deep-900">
            {say('صيدلية الرافدين', 'Rafidain Pharmacy')}
          </Text>
          <Text variant="meta" className="text-center text-ink-muted">
            {say('الكرادة، بغداد', 'Karrada, Baghdad')}
          </Text>
          <View className="h-2 rounded-full bg-brand-500" />
        </View>
      </Sample>
      <Sample name="Halo">
        <Halo icon="lock" tone="blue" size="bio" />
      </Sample>
    </>
  );
}
