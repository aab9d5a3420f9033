import { ask } from '@/core/feature/ask';
import { useSend } from '@/core/feature/useSend';
import { useT } from '@/core/lang/useT';
import { haptics } from '@/platform/haptics/haptics';

import { Elapsed } from '../../kit/Elapsed';
import { failureText, tell } from '../../kit/failureText';
import { FileCard } from '../../kit/FileCard';
import { TextLink } from '../../kit/TextLink';
import { useCurrentShift, useEndShift } from '../../workday/shifts';
import { WorkDayBar } from '../../workday/WorkDayBar';

/** The running day and its end; before that, the way to start it. */
export function CrmHomeShift() {
  const t = useT();
  const send = useSend();
  const day = useCurrentShift().data;
  const ending = useEndShift();
  if (!day) return <WorkDayBar variant="card" />;

  async function end(shiftId: string): Promise<void> {
    const buttons = [
      { key: 'cancel', label: t('common.cancel'), style: 'cancel' },
      { key: 'end', label: t('home.shift.endDay'), style: 'destructive' },
    ] as const;
    if (
      (await ask({ title: t('home.shift.endConfirmTitle'), body: t('home.shift.endConfirmBody'), buttons })) !== 'end'
    )
      return;
    haptics.play('warning');
    await ending
      .mutateAsync({ shiftId })
      .catch((error: unknown) => tell(t('home.shift.failed'), failureText(t, error)));
  }
  return (
    <FileCard icon="time-outline" title={t('home.shift.running')} end={<Elapsed startedAt={day.started_at} />}>
      <TextLink
        icon="stop"
        tone="red"
        label={t('home.shift.endDay')}
        onPress={() => void send.run(() => end(day.id))}
      />
    </FileCard>
  );
}
