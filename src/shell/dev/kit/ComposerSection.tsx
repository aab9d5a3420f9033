/*
 * Shows the inputs of a composer screen at work on sample values. The text and single-choice
 * inputs read one form object and write back through set, while the brand chips and the people
 * picker share one list of ticked ids. Each change updates state and renders the section again,
 * and option, brands and people then work out their selected flags afresh, so a selection is
 * derived and never stored twice. Labels pass through say as an Arabic and an English text.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { AudienceChoices } from '@/ui/form/AudienceChoices';
import { DateChip } from '@/ui/form/DateChip';
import { IconInput } from '@/ui/form/IconInput';
import { KindCards } from '@/ui/form/KindCards';
import { MultiChips } from '@/ui/form/MultiChips';
import { PeoplePicker } from '@/ui/form/PeoplePicker';
import { SegmentTrack } from '@/ui/form/Segmented';
import { SwitchRow } from '@/ui/form/SwitchRow';
import { TimeField } from '@/ui/form/TimeField';

import { Sample } from './Sample';
import { useSay } from './useSay';
import { useTicks } from './useTicks';

/** What a post or an event is written with. */
export function ComposerSection() {
  const say = useSay();
  // Each field is a string, which lets one setter and one option builder serve them all. The
  // notification switch is a boolean and therefore has a state of its own.
  const [form, setForm] = useState({
    place: '',
    link: 'https://example.com/meet',
    from: '09:30',
    to: '',
    kind: 'news',
    audience: 'team',
    tab: 'sent',
    query: '',
  });
  // Takes the field first and returns the change handler for it. The new value is merged onto the
  // held form, so two changes in one batch both survive and the other fields keep their values:
  // set('tab')('drafts') moves the tab and leaves kind at 'news'.
  const set = (field: keyof typeof form) => (value: string) => setForm((held) => ({ ...held, [field]: value }));
  // Selection is an exact match with the form. While audience is 'team', only the choice built
  // with 'team' is selected, and a form value that no choice carries would leave the whole group
  // unselected.
  const option = (field: keyof typeof form, value: string, label: string) => ({
    value,
    label,
    selected: form[field] === value,
  });
  const [notify, setNotify] = useState(true);
  // Holds brand values and person ids side by side, and both controls toggle through the same
  // tick. A brand and a person must therefore never share an id, or ticking one would tick the
  // other.
  const [ticked, tick] = useTicks(['Cardeva', 'sara']);
  // The value doubles as the label, so brand names read the same in both languages. When none of
  // them is ticked, the chips are marked invalid, whoever is ticked among the people.
  const brands = ['Cardeva', 'Respira', 'Dermia'].map((value) => ({
    value,
    label: value,
    selected: ticked.includes(value),
  }));
  // The picker gets this list filtered twice: the chosen by their tick alone, the results by the
  // query alone. A chosen person thus stays listed when the search leaves them out. The search
  // matches the shown name with its case, so "ali" does not find "Ali Hassan", and an empty query
  // finds everyone.
  const people = [
    { id: 'sara', name: say('سارة كريم', 'Sara Kareem'), meta: say('مندوبة', 'Representative') },
    { id: 'ali', name: say('علي حسن', 'Ali Hassan'), meta: null },
  ].map((person) => ({
    id: person.id,
    name: person.name,
    meta: person.meta,
    selected: ticked.includes(person.id),
    removeLabel: say(`شيل ${person.name}`, `Remove ${person.name}`),
  }));
  const chip = { weekday: say('الخميس', 'Thu'), day: 24, month: say('أيلول', 'September') };
  return (
    <>
      <Sample name="TimeField · IconInput · SwitchRow">
        <View style={{ flexDirection: 'row', gap: 8 }}>
          <TimeField label={say('من', 'From')} value={form.from} onChange={set('from')} />
          <TimeField
            label={say('إلى', 'To')}
            optional={say('اختياري', 'optional')}
            value={form.to}
            onChange={set('to')}
          />
        </View>
        <IconInput
          icon="pin"
          label={say('المكان', 'Place')}
          maxLength={120}
          value={form.place}
          invalid={!form.place}
          onChange={set('place')}
        />
        <IconInput
          url
          icon="link"
          label={say('الرابط', 'Link')}
          maxLength={500}
          value={form.link}
          onChange={set('link')}
        />
        <SwitchRow label={say('دز إشعار', 'Send a notification')} on={notify} onChange={setNotify} />
      </Sample>
      <Sample name="KindCards · AudienceChoices · SegmentTrack · MultiChips">
        <KindCards
          onSelect={set('kind')}
          kinds={[
            { ...option('kind', 'news', say('خبر', 'News')), icon: 'mega' },
            { ...option('kind', 'meeting', say('اجتماع', 'Meeting')), icon: 'cal' },
            { ...option('kind', 'reminder', say('تذكير', 'Reminder')), icon: 'clock' },
          ]}
        />
        <AudienceChoices
          onSelect={set('audience')}
          choices={[
            option('audience', 'company', say('كل الشركة', 'The whole company')),
            option('audience', 'team', say('فريقي', 'My team')),
            option('audience', 'brand', say('براند', 'A brand')),
            option('audience', 'people', say('أشخاص معيّنين', 'Chosen people')),
          ]}
        />
        <SegmentTrack
          onSelect={set('tab')}
          segments={[
            option('tab', 'sent', say('المنشورة', 'Published')),
            { ...option('tab', 'drafts', say('المسودات', 'Drafts')), count: 0 },
          ]}
        />
        <MultiChips chips={brands} onToggle={tick} invalid={!brands.some(({ selected }) => selected)} />
      </Sample>
      <Sample name="PeoplePicker · DateChip">
        <PeoplePicker
          query={form.query}
          onQuery={set('query')}
          onToggle={tick}
          people={{
            label: say('الأشخاص', 'People'),
            searchLabel: say('دوّر بالاسم', 'Search by name'),
            count: null,
            notes: [],
            chosen: people.filter(({ selected }) => selected),
            results: people.filter(({ name }) => name.includes(form.query)),
            full: false,
          }}
        />
        <View style={{ flexDirection: 'row', gap: 12, alignItems: 'center' }}>
          <DateChip chip={chip} />
          <DateChip chip={{ ...chip, stone: true }} />
          <DateChip chip={chip} size="big" />
        </View>
      </Sample>
    </>
  );
}
