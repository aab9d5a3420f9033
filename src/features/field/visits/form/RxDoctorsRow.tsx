/*
 * Shows a pharmacy's chosen doctors as chips and opens a sheet that searches for more. Chips and
 * search rows change the answers through the same toggledDoctor, so ids and names are updated
 * together. The number of doctors is capped, and the way to the sheet disappears once the cap is
 * reached.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { Label } from '../../kit/captions';
import { CheckRow } from '../../kit/CheckRow';
import { FilterChip } from '../../kit/FilterChip';
import { look } from '../../kit/look';
import { SearchList } from '../../kit/SearchList';
import { Sheet } from '../../kit/Sheet';
import { SEARCH_MIN_CHARS, useClientSearch } from '../data/useClientSearch';
import { PHARMACY_MAX_RX_DOCTORS, type PharmacyAnswers, toggledDoctor } from '../model/callForm';
import { PickedChip } from './PickedChip';

interface Props {
  answers: PharmacyAnswers;
  /**
   * Takes the complete answers, not a partial change.
   */
  onChange: (answers: PharmacyAnswers) => void;
}

function DoctorSearch({ answers, onChange }: Props) {
  const t = useT();
  const [text, setText] = useState('');
  const query = useClientSearch(text, 'doctor');
  // Judged by the text as typed, not by the debounced one. When the user deletes back to one
  // letter the rows vanish at once, although the query may still hold the hits of the longer text.
  const isAsked = text.trim().length >= SEARCH_MIN_CHARS;
  const rows = (isAsked ? (query.data ?? []) : []).map((hit) => {
    // At the cap only doctors not yet picked are disabled. Picked ones stay pressable, so one can
    // be swapped for another without closing the sheet.
    const isPicked = answers.rxDoctorIds.includes(hit.id);
    return (
      <CheckRow
        key={hit.id}
        title={isolateText(hit.name)}
        sub={joined(hit.closed ? t('clientClosed.badge') : null, hit.speciality, hit.area)}
        selected={isPicked}
        disabled={!isPicked && answers.rxDoctorIds.length >= PHARMACY_MAX_RX_DOCTORS}
        onPress={() => onChange(toggledDoctor(answers, hit))}
      />
    );
  });
  // Placeholder data belongs to an earlier search, so "nothing found" waits for a real answer to
  // the current query.
  const none = isAsked && query.isSuccess && !query.isPlaceholderData ? t('visit.nothingFound') : null;
  return (
    <SearchList
      label={t('visit.pharmacy.search')}
      text={text}
      onText={setText}
      query={query}
      failed={t('visit.pharmacy.searchFailed')}
      none={none}
      rows={rows}
    />
  );
}

/** The doctors whose prescriptions come to a pharmacy. */
export function RxDoctorsRow({ answers, onChange }: Props) {
  const t = useT();
  const [isOpen, setOpen] = useState(false);
  // Two parallel lists: the name at a position belongs to the id at that position. Any change has
  // to keep them in step.
  const { rxDoctorIds: ids, rxDoctorNames: names } = answers;
  const close = () => setOpen(false);
  return (
    <>
      <Label text={t('visit.pharmacy.doctors')} />
      <View style={look.wrap}>
        {ids.map((id, at) => {
          // A doctor without a stored name still gets a chip, which shows a dash and can be
          // removed.
          const name = names[at] ?? '';
          return (
            <PickedChip
              key={id}
              name={name}
              says={t('visit.pharmacy.removeDoctor', { name })}
              onPress={() => onChange(toggledDoctor(answers, { id, name }))}
            />
          );
        })}
        {ids.length < PHARMACY_MAX_RX_DOCTORS && (
          <FilterChip role="button" icon="add" label={t('visit.pharmacy.doctorsAdd')} onPress={() => setOpen(true)} />
        )}
      </View>
      <Sheet
        visible={isOpen}
        onClose={close}
        title={t('visit.pharmacy.doctors')}
        sub={t('visit.pharmacy.picked', { n: ids.length, max: PHARMACY_MAX_RX_DOCTORS })}
        footer={<GlassCta dark label={t('visit.pickDone')} onPress={close} />}
      >
        <DoctorSearch answers={answers} onChange={onChange} />
      </Sheet>
    </>
  );
}
