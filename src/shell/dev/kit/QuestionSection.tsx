/*
 * Opens questions and sheets, and passes a sample address to the clipboard and the share dialog.
 * Opening a sheet sets one state that names it, and closing sets it back to null. The answer to
 * the question and the result of copying both go through the same toast state, so a newer message
 * replaces an older one.
 */
import { useCallback, useState } from 'react';
import { View } from 'react-native';

import { ask } from '@/core/feature/ask';
import { clipboard } from '@/platform/clipboard/clipboard';
import { sharing } from '@/platform/share/sharing';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { ConfirmSheet } from '@/ui/sheet/ConfirmSheet';
import { OptionSheet } from '@/ui/sheet/OptionSheet';
import { NotFoundCard } from '@/ui/status/NotFoundCard';
import { Toast } from '@/ui/status/Toast';

import { Sample } from './Sample';
import { useSay } from './useSay';
import { useTicks } from './useTicks';

/** Questions, notices and the words that leave the app. Each answer comes back as a toast. */
export function QuestionSection() {
  const say = useSay();
  const [open, setOpen] = useState<'notice' | 'options' | null>(null);
  const [toast, setToast] = useState<string | null>(null);
  // Starts with one of the two brands ticked, so the sheet shows a chosen and an unchosen option
  // at first sight.
  const [ticked, tick] = useTicks(['Cardeva']);
  // Memoised so that Toast gets the same onDone on each render, including those caused by ticks or
  // sheets.
  const hide = useCallback(() => setToast(null), []);
  const close = () => setOpen(null);
  const address = say('صيدلية دجلة، المنصور', 'Dijla Pharmacy, Mansour');
  const done = say('تمام', 'OK');

  // Waits until ask gives its answer, then shows that answer as it came. Nothing is saved or
  // discarded, whichever button is pressed.
  async function askToLeave(): Promise<void> {
    const answer = await ask({
      title: say('تطلع من الزيارة؟', 'Leave the visit?'),
      body: say('اللي كتبته بعده ما انحفظ.', 'What you wrote has not been saved yet.'),
      buttons: [
        { key: 'stay', label: say('ابقى', 'Stay'), style: 'cancel' },
        { key: 'discard', label: say('امسح واطلع', 'Discard and leave'), style: 'destructive' },
        { key: 'save', label: say('احفظ واطلع', 'Save and leave') },
      ],
    });
    setToast(`ask → ${answer}`);
  }
  async function copy(): Promise<void> {
    // The write reports whether it worked, and only a true result is announced as copied.
    setToast((await clipboard.write(address)) ? say('انتسخ', 'Copied') : say('ما انتسخ', 'Not copied'));
  }

  // The notice has one button and no cancel wording, and confirming and closing do the same. In
  // the options sheet a choice goes to tick and leaves the sheet open, so several can be made
  // before the button in the footer closes it.
  return (
    <>
      <Sample name="ask · ConfirmSheet · OptionSheet">
        <GhostButton label={say('اسأل', 'Ask')} onPress={() => void askToLeave()} />
        <GhostButton label={say('تنبيه', 'A notice')} onPress={() => setOpen('notice')} />
        <GhostButton label={say('أكثر من اختيار', 'Several choices')} onPress={() => setOpen('options')} />
      </Sample>
      <Sample name="clipboard · shareText · Toast">
        <GhostButton icon="copy" label={say('انسخ العنوان', 'Copy the address')} onPress={() => void copy()} />
        <GhostButton
          icon="share"
          label={say('شارك العنوان', 'Share the address')}
          onPress={() => void sharing.shareText(address)}
        />
        <View style={{ height: 56 }}>
          <Toast text={toast} onDone={hide} bottom={0} action={{ label: done, onPress: hide }} />
        </View>
      </Sample>
      <Sample name="NotFoundCard">
        <NotFoundCard />
      </Sample>
      <ConfirmSheet
        visible={open === 'notice'}
        title={say('الموقع مطفي', 'Location is off')}
        icon="check"
        confirm={done}
        onConfirm={close}
        onClose={close}
      />
      <OptionSheet
        multiple
        visible={open === 'options'}
        title={say('البراندات', 'Brands')}
        options={['Cardeva', 'Respira'].map((key) => ({
          key,
          label: key,
          count: null,
          selected: ticked.includes(key),
        }))}
        loading={say('دا يحمّل', 'Loading')}
        footer={<PulseCta label={done} onPress={close} />}
        onChoose={tick}
        onClose={close}
      />
    </>
  );
}
