import { useState } from 'react';
import { View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { HelpLink } from '@/ui/button/HelpLink';
import { LinkButton } from '@/ui/button/LinkButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { RoundBack } from '@/ui/button/RoundBack';
import { RoundIcon } from '@/ui/button/RoundIcon';
import { Button } from '@/ui/looks/glass/Button';
import { Ticks } from '@/ui/looks/glass/Ticks';

import { Sample } from './Sample';
import { useSay } from './useSay';

export function ButtonSection() {
  const say = useSay();
  const [presses, setPresses] = useState(0);
  const press = () => setPresses(presses + 1);
  const send = say('إرسال الطلب', 'Send request');
  return (
    <>
      <Sample name={`PulseCta · ${presses}`}>
        <PulseCta label={send} onPress={press} />
        <PulseCta label={say('بدء الزيارة', 'Start visit')} icon="check" size="big" onPress={press} />
        <PulseCta label={send} busy onPress={press} />
        <PulseCta label={send} disabled onPress={press} />
        <PulseCta label={send} disabled busy onPress={press} />
        <PulseCta
          label={say(
            'إرسال طلب الإجازة إلى علي حسن والموارد البشرية',
            'Send the leave request to Ali Hassan and Human Resources',
          )}
          icon="share"
          onPress={press}
        />
      </Sample>
      <Sample name="GhostButton">
        <GhostButton label={say('حفظ كمسودة', 'Save as draft')} icon="doc" onPress={press} />
        <GhostButton label={say('سحب الطلب', 'Withdraw request')} icon="trash" danger onPress={press} />
        <GhostButton label={say('غير متاح الآن', 'Not available now')} disabled onPress={press} />
      </Sample>
      <Sample name="LinkButton, HelpLink">
        <LinkButton label={say('تخطي هذه الخطوة', 'Skip this step')} onPress={press} />
        <LinkButton label={say('لاحقاً', 'Later')} tone="secondary" small onPress={press} />
        <HelpLink label={say('نسيت كلمة المرور؟', 'Forgot your password?')} onPress={press} />
      </Sample>
      <Sample name="Button, Ticks">
        <Button label={say('حفظ', 'Save')} onPress={press} />
        <Button variant="secondary" label={say('لاحقاً', 'Later')} onPress={press} />
        <Button variant="ghost" label={say('إلغاء', 'Cancel')} onPress={press} />
        <Button variant="danger" label={say('حذف', 'Delete')} onPress={press} />
        <Button loading label={say('يُحفظ', 'Saving')} onPress={press} />
        <Button disabled fullWidth={false} label={say('غير متاح', 'Not available')} onPress={press} />
        <Ticks total={5} filled={2} />
      </Sample>
      <Sample name="RoundBack, RoundIcon">
        <View style={{ flexDirection: 'row', gap: 12 }}>
          <RoundBack accessibilityLabel={say('رجوع', 'Back')} onPress={press} />
          <RoundIcon icon="search" accessibilityLabel={say('بحث', 'Search')} onPress={press} />
          <RoundIcon icon="share" accessibilityLabel={say('مشاركة', 'Share')} onPress={press} />
        </View>
      </Sample>
    </>
  );
}
