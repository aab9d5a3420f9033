/*
 * Handles two jobs, chosen by `wrong`. Without it a new number is required; with it the old number
 * is marked wrong and a replacement is optional. The server has the last word on whether a number
 * is valid.
 */
import { useState } from 'react';

import { isolateNumber, toLatinDigits } from '@/core/format/bidi';
import { FormField } from '@/ui/form/FormField';
import { TextLine } from '@/ui/form/TextLine';

import { collectWrites } from '../data/collectWrites';
import { Title } from '../kit/captions';
import { type SheetProps, Shell } from '../kit/Shell';
import { useCollect } from '../kit/useCollect';
import { useCollectWrite } from '../kit/useCollectWrite';

/**
 * Strips all but digits, then splits an Iraqi mobile number: 9647001234567 becomes 700, 123 and
 * 4567, and shows as 0700 123 4567. Anything that doesn't match, a local 07 form included, comes
 * back untouched.
 */
export const displayPhone = (value: string): string =>
  /^964(7\d\d)(\d{3})(\d{4})$/.exec(value.replace(/\D/g, ''))?.slice(1).join(' ').replace(/^/, '0') ?? value;

/** Adds a number, or marks one as wrong and may give the right one. */
export function PhoneSheet({ acc, wrong, ...sheet }: SheetProps & { acc: string; wrong?: string }) {
  const { t } = useCollect();
  // Gives a 422 answer the same text as the local check, so the field is marked invalid in both
  // cases.
  const write = useCollectWrite(({ status }) => (status === 422 ? 'collect.phone_invalid' : null));
  const [typed, setTyped] = useState('');
  async function submit(): Promise<void> {
    // Digits of other scripts are turned into Latin ones before sending. A blank field becomes
    // undefined, not an empty string, so it reads as "no number given".
    const phone = toLatinDigits(typed).trim() || undefined;
    if (!wrong && !phone) return write.refuse(t('collect.phone_invalid'));
    const end = await write.send(collectWrites.phone(acc, { phone, wrong }));
    if (end?.kind === 'done') sheet.onClose();
  }
  return (
    <Shell
      {...sheet}
      title={t(wrong ? 'collect.phone_edit_title' : 'collect.phone_add_title')}
      button={t(wrong ? 'collect.phone_mark_wrong' : 'collect.phone_save_add')}
      write={write}
      onSubmit={() => void submit()}
    >
      {wrong ? <Title text={isolateNumber(displayPhone(wrong))} /> : null}
      <FormField label={t(wrong ? 'collect.phone_new_optional' : 'collect.phone_field')}>
        <TextLine
          label={t('collect.phone_field')}
          placeholder="07XX XXX XXXX"
          maxLength={20}
          keyboardType="number-pad"
          value={typed}
          onChange={setTyped}
          invalid={write.notice === t('collect.phone_invalid')}
        />
      </FormField>
    </Shell>
  );
}
