import { useState } from 'react';
import { View } from 'react-native';

import { errorOf, enqueueMutation } from '@/core/sync/outbox/mutationQueue';
import { PulseCta } from '@/ui/button/PulseCta';
import { Chips } from '@/ui/form/Chips';
import { FieldLabel } from '@/ui/form/FieldLabel';
import { TextLine } from '@/ui/form/TextLine';
import { Card } from '@/ui/list/Card';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { useSay } from '../kit/useSay';

type Letter = 'salary_certificate' | 'work_certificate';

/** A real change, half filled in: lock the app, come back, and it must still be there. */
export function LetterForm() {
  const say = useSay();
  const [addressedTo, setAddressedTo] = useState(() => say('مصرف الرافدين، فرع ', 'Rafidain Bank, '));
  const [kind, setKind] = useState<Letter>('salary_certificate');
  const [error, setError] = useState<string | null>(null);
  const address = say('موجّه إلى', 'Addressed to');

  function send(): void {
    try {
      const body = { kind, addressed_to: addressedTo, letter_language: say('ar', 'en') };
      enqueueMutation({ type: 'hr_request.create', payload: body });
      setError(null);
    } catch (problem) {
      setError(errorOf(problem));
    }
  }

  const letters = { salary_certificate: say('تأييد راتب', 'Salary'), work_certificate: say('تأييد عمل', 'Work') };
  const chips = (['salary_certificate', 'work_certificate'] as const).map((value) => ({
    value,
    label: letters[value],
    selected: value === kind,
  }));
  return (
    <>
      <SectionTitle title={say('كتاب تأييد من الموارد البشرية', 'A letter from HR')} />
      <Card>
        <View style={{ padding: 16, gap: 14 }}>
          <Chips chips={chips} onSelect={setKind} a11yLabel={say('نوع الكتاب', 'Kind of letter')} />
          <View style={{ gap: 8 }}>
            <FieldLabel label={address} />
            <TextLine label={address} value={addressedTo} onChange={setAddressedTo} maxLength={200} />
          </View>
          {error && <ErrorBanner text={error} />}
          <PulseCta label={say('دز الطلب', 'Send request')} onPress={send} />
        </View>
      </Card>
    </>
  );
}
