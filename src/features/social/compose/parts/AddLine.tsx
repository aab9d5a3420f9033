import { useState } from 'react';
import { View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { RoundIcon } from '@/ui/button/RoundIcon';
import { TextLine } from '@/ui/form/TextLine';

import { look } from '../../kit/look';

/** A word to be saved. `onAdd` answers whether it was: until then the word stays. */
export function AddLine({ label, onAdd }: { label: string; onAdd: (text: string) => Promise<boolean> }) {
  const t = useT();
  const [text, setText] = useState('');
  async function add(): Promise<void> {
    if (text.trim() && (await onAdd(text))) setText('');
  }
  return (
    <View style={look.line}>
      <View style={look.fill}>
        <TextLine label={label} placeholder={label} maxLength={120} value={text} onChange={setText} />
      </View>
      <RoundIcon icon="plus" accessibilityLabel={`${t('social.save')} ${label}`} onPress={() => void add()} />
    </View>
  );
}
