/*
 * Draws the fields of the form for a new client in two cards, with the caller's children between
 * them. The form itself belongs to the parent: each edit goes up through onChange as a patch and
 * comes back in the form prop. Only whether the area sheet is open is kept here.
 */
import { type PropsWithChildren, useState } from 'react';

import { useLanguage, useT } from '@/core/lang/useT';

import { AreaPickerSheet } from '../../client-file/AreaPickerSheet';
import type { FieldArea } from '../../clientbook/areas';
import { useSpecialities } from '../../clientbook/pickLists';
import { areaName } from '../../clientbook/placeNames';
import { ChoiceChips } from '../../kit/ChoiceChips';
import { Eyebrow } from '../../kit/Eyebrow';
import { FileCard } from '../../kit/FileCard';
import { IconRow } from '../../kit/IconRow';
import { LabelledInput } from '../../kit/LabelledInput';
import { Onward } from '../../kit/Onward';
import { NEW_CLIENT_KINDS } from '../data/queueNewClient';
import type { NewClientForm } from '../model/newClientForm';

interface Props {
  form: NewClientForm;
  /**
   * A patch holds just the field that changed, so the parent has to merge it into the form and not
   * put it in the form's place.
   */
  onChange: (patch: Partial<NewClientForm>) => void;
}

/** The children stand under the name and the phone, which they are found by. */
export function NewClientFields({ form, onChange, children }: PropsWithChildren<Props>) {
  const t = useT();
  const lang = useLanguage();
  // Empty until the list has loaded. The chips are then left out, and a doctor's speciality can
  // still be typed.
  const specialities = useSpecialities().data ?? [];
  const [isPicking, setPicking] = useState(false);
  // One key serves as the translation key, the field that is read and the field that is patched,
  // so a form field renamed here needs its text renamed too.
  const input = (key: 'arabic' | 'latin' | 'speciality' | 'phone') => ({
    label: t(`addClient.${key}`),
    value: form[key],
    maxLength: 120,
    // The text is passed on as typed, spaces included, since trimming while someone types would
    // swallow the space between two words. inputOf trims it at the end.
    onChangeText: (text: string) => onChange({ [key]: text }),
  });
  function pickArea(area: FieldArea): void {
    setPicking(false);
    onChange({ area });
  }
  // For a doctor the text input and the chips write the same speciality field. A chip's value is
  // its name in the current language, so a picked chip also fills the input, and typing exactly
  // that name marks the chip. Another kind hides both but does not clear the field.
  return (
    <>
      <FileCard>
        <Eyebrow>{t('addClient.kindLabel')}</Eyebrow>
        <ChoiceChips
          label={t('addClient.kindLabel')}
          choices={NEW_CLIENT_KINDS.map((kind) => [kind, t(`addClient.kind.${kind}`)])}
          value={form.kind}
          onPick={(kind) => onChange({ kind })}
        />
        <LabelledInput {...input('arabic')} />
        <LabelledInput {...input('phone')} keyboardType="phone-pad" />
      </FileCard>
      {children}
      <FileCard>
        <LabelledInput {...input('latin')} />
        {form.kind === 'doctor' && <LabelledInput {...input('speciality')} />}
        {form.kind === 'doctor' && specialities.length > 0 && (
          <ChoiceChips
            label={t('addClient.speciality')}
            choices={specialities.map((each) => [areaName(each, lang), areaName(each, lang)])}
            value={form.speciality}
            onPick={(speciality) => onChange({ speciality })}
          />
        )}
        <IconRow
          icon="map-outline"
          tone="blue"
          title={form.area ? t('areas.named', { name: areaName(form.area, lang) }) : t('areas.pick')}
          end={<Onward />}
          onPress={() => setPicking(true)}
        />
      </FileCard>
      <AreaPickerSheet visible={isPicking} value={form.area?.id} onPick={pickArea} onClose={() => setPicking(false)} />
    </>
  );
}
