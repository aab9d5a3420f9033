import { useState } from 'react';
import { useWindowDimensions, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Chips } from '@/ui/form/Chips';
import { Field } from '@/ui/form/Field';
import { type IconName, LIST_GLYPHS } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { StepBars } from '@/ui/list/StepBars';
import { StickyBar } from '@/ui/page/StickyBar';
import { TaskFrame } from '@/ui/page/TaskFrame';
import { TitleBar } from '@/ui/page/TitleBar';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Sample } from './Sample';
import { TypedField } from './TypedField';
import { useSay } from './useSay';

/** A task of three steps in its frame, then the title bar and the icons on their own. */
export function TaskFrameSection() {
  const t = useT();
  const say = useSay();
  const { height } = useWindowDimensions();
  return (
    <View style={{ gap: 26 }}>
      <View style={{ height, marginHorizontal: -16 }}>
        <Claim />
      </View>
      <Sample name="TitleBar">
        <TitleBar title={say('الخدمات', 'Services')} />
        <TitleBar
          title={say('كشف مصاريف فريق الرصافة لشهر نيسان', 'Expenses of the Rusafa team in April')}
          onBack={() => {}}
          backLabel={t('common.back')}
          trailing={<LeaveIcon name="print" color={tokens.textColors.secondary} />}
        />
      </Sample>
      <Sample name="LeaveIcon">
        <View style={{ flexDirection: 'row', flexWrap: 'wrap', rowGap: 18 }}>
          {(Object.keys(LIST_GLYPHS) as IconName[]).map((name) => (
            <View key={name} style={{ width: '25%', alignItems: 'center', gap: 6 }}>
              <LeaveIcon name={name} size={28} color={tokens.textColors.primary} />
              <Text variant="micro" style={{ color: tokens.textColors.tertiary }}>
                {name}
              </Text>
            </View>
          ))}
        </View>
      </Sample>
    </View>
  );
}

const STEPS = 3;

function Claim() {
  const t = useT();
  const say = useSay();
  const [step, setStep] = useState(1);
  const [kind, setKind] = useState('fuel');
  const [amount, setAmount] = useState('85000');
  const [note, setNote] = useState('');
  const option = (value: string, label: string) => ({ value, label, selected: value === kind });
  const missing = note.trim() === '';
  return (
    <TaskFrame
      title={say('مطالبة مصاريف', 'Expense claim')}
      onBack={() => setStep(Math.max(1, step - 1))}
      backLabel={t('common.back')}
      choice="claim"
      page={step}
      top={<StepBars step={step} total={STEPS} />}
      bar={
        <StickyBar
          label={step < STEPS ? say('التالي', 'Next') : say('إرسال المطالبة', 'Send the claim')}
          onPress={() => setStep(Math.min(STEPS, step + 1))}
          disabled={missing}
          note={say('يوافق عليها علي حسن ثم الحسابات', 'Ali Hasan approves it, then accounting')}
          bottom={0}
        />
      }
    >
      <View style={{ gap: 20 }}>
        <Chips
          label={say('نوع المصروف', 'Kind of expense')}
          chips={[
            option('fuel', say('وقود', 'Fuel')),
            option('meal', say('ضيافة', 'Hospitality')),
            option('hotel', say('فندق', 'Hotel')),
            option('other', say('أخرى', 'Other')),
          ]}
          onSelect={setKind}
        />
        <Field
          figure
          label={say('المبلغ بالدينار', 'Amount in dinars')}
          value={amount}
          onChangeText={setAmount}
          keyboardType="number-pad"
        />
        <Field
          multiline
          label={say('التفاصيل', 'Details')}
          value={note}
          onChangeText={setNote}
          error={missing ? say('اكتب ما الذي دفعت ثمنه', 'Write what you paid for') : null}
        />
        {['1', '2', '3', '4'].map((row) => (
          <TypedField key={row} label={say(`رقم الوصل ${row}`, `Receipt number ${row}`)} figure />
        ))}
      </View>
    </TaskFrame>
  );
}
