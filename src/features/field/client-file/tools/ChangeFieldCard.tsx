import { StyleSheet, View } from 'react-native';

import { useLanguage, useT } from '@/core/lang/useT';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';

import { useSpecialities } from '../../clientbook/pickLists';
import { areaName } from '../../clientbook/placeNames';
import { Err, Hint } from '../../kit/captions';
import { ChoiceChips } from '../../kit/ChoiceChips';
import { IconRow } from '../../kit/IconRow';
import { LabelledInput } from '../../kit/LabelledInput';
import { look } from '../../kit/look';
import { TextLink } from '../../kit/TextLink';
import { isCallable } from '../contactLinks';
import type { ChangeField } from '../model/changeDraft';

const LOOKS = {
  arabic_name: { icon: 'person-outline', tone: 'blue' },
  name: { icon: 'create-outline', tone: 'gray' },
  phone: { icon: 'call-outline', tone: 'green' },
  speciality: { icon: 'medkit-outline', tone: 'blue' },
  class: { icon: 'star-outline', tone: 'amber' },
  location: { icon: 'location-outline', tone: 'red' },
} as const;
const CLASSES = ['A', 'B', 'C', 'D'].map((letter) => [letter, letter] as const);

interface Props {
  field: ChangeField;
  /** Undefined while the field is not ticked. */
  value: string | undefined;
  hasShot: boolean;
  onToggle: () => void;
  onChange: (value: string) => void;
  onCamera: () => void;
}

export function ChangeFieldCard({ onToggle, ...editor }: Props) {
  const label = useT()(`clientChange.field.${editor.field}`);
  const isOn = editor.value !== undefined;
  return (
    <View style={[look.plate, styles.card, isOn && styles.on]}>
      <IconRow
        {...LOOKS[editor.field]}
        role="checkbox"
        selected={isOn}
        title={label}
        end={<GlassIcon name={isOn ? 'checkbox' : 'square-outline'} size={22} color={isOn ? GX.red : GX.label2} />}
        onPress={onToggle}
      />
      {isOn && <Editor {...editor} label={label} />}
    </View>
  );
}

function Editor({ field, label, value, hasShot, onChange, onCamera }: Omit<Props, 'onToggle'> & { label: string }) {
  const t = useT();
  const lang = useLanguage();
  const specialities = useSpecialities(field === 'speciality').data ?? [];
  const chips = { label, value, onPick: onChange };
  if (field === 'class') return <ChoiceChips {...chips} choices={CLASSES} />;
  if (field === 'speciality' && specialities.length > 0)
    return <ChoiceChips {...chips} choices={specialities.map((each) => [each.code, areaName(each, lang)])} />;
  if (field !== 'location')
    return (
      <>
        <LabelledInput
          inside
          label={label}
          value={value}
          onChangeText={onChange}
          maxLength={200}
          keyboardType={field === 'phone' ? 'phone-pad' : 'default'}
        />
        <Err text={field === 'phone' && value && !isCallable(value) && t('addClient.need_phone')} />
      </>
    );
  return (
    <>
      <ChoiceChips
        {...chips}
        choices={[
          ['move', t('clientChange.movePin')],
          ['clinic', t('clientChange.addClinic')],
        ]}
      />
      <Hint
        tone={hasShot ? 'green' : undefined}
        text={t(hasShot ? 'clientChange.sheet.hasPhoto' : 'clientChange.sheet.needsPhoto')}
      />
      <TextLink
        icon="camera-outline"
        label={t(hasShot ? 'signPhoto.retake' : 'clientChange.sheet.photo')}
        onPress={onCamera}
      />
    </>
  );
}

const styles = StyleSheet.create({
  card: { gap: 8, paddingVertical: 6, paddingHorizontal: 12 },
  on: { paddingBottom: 12, borderColor: GX.red },
});
