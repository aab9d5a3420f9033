/*
 * Lays out the fields of the form for events and reports. It holds no state: each value comes from
 * `draft`, each edit leaves through `change`, and each message is looked up through `error`, so
 * checks and saving stay with the caller. The mode decides which fields there are and which days
 * can be picked. The limits on length and date here only guide the input, and `checkDraft` still
 * has the last word.
 */
import { StyleSheet, View } from 'react-native';

import { toLatinDigits } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { dateLong } from '@/core/format/when';
import { LinkButton } from '@/ui/button/LinkButton';
import { Chips } from '@/ui/form/Chips';
import { DateField } from '@/ui/form/DateField';
import { FieldError } from '@/ui/form/FieldError';
import { FormField } from '@/ui/form/FormField';
import { IconInput } from '@/ui/form/IconInput';
import { TextLine } from '@/ui/form/TextLine';
import { TimeField } from '@/ui/form/TimeField';

import { BrandField } from '../../kit/BrandField';
import { TITLE_MAX } from '../../kit/formErrors';
import { PhotoField } from '../../kit/PhotoField';
import { reportWindow } from '../../kit/reportWindow';
import { Swatches } from '../../kit/Swatches';
import type { OwnBrand } from '../../rights';
import { CARD_COLOURS, type EventDraft, type FormMode } from '../data/draft';
import { type EventField, VENUE_MAX } from '../model/checks';

interface Props {
  ctx: ViewContext;
  mode: FormMode;
  /**
   * The status can be chosen only while the event is new; after that it is changed by the actions
   * on the detail screen.
   */
  isNew: boolean;
  brands: readonly OwnBrand[];
  draft: EventDraft;
  /**
   * Reaches the photo field alone; the other fields stay open to editing meanwhile.
   */
  busy: boolean;
  /**
   * Null means that the field has no fault. The text is expected to be translated already, as it
   * is shown as it comes.
   */
  error: (field: EventField) => string | null;
  /**
   * Gets just the fields that were edited, so the receiver must merge them into the draft and keep
   * the rest.
   */
  change: (fields: Partial<EventDraft>) => void;
}

/**
 * The first entry of each pair is the draft's status value, the second the key of its label.
 */
const STATUSES = [
  ['draft', 'events.keep_as_draft'],
  ['live', 'events.publish_now'],
] as const;

export function EventFields({ ctx, mode, isNew, brands, draft, busy, error, change }: Props) {
  const { t, now } = ctx;
  const isEvent = mode === 'event';
  // Marks the input itself, while the message is shown by the `FormField` around it.
  const isBad = (field: EventField) => error(field) !== null;
  // Draft key and error field are passed separately because they differ for guests: `maxGuests` in
  // the draft, 'guests' among the errors. Digits typed on an Arabic keyboard are turned into Latin
  // ones at once, as `\d` in `checkDraft` matches 0 to 9 only. Other characters stay in the field
  // and are reported by that check. Five characters are also the most that its pattern accepts.
  const number = (key: 'capacity' | 'maxGuests', field: EventField, label: string, placeholder: string) => (
    <FormField label={label} error={error(field)}>
      <TextLine
        label={label}
        placeholder={placeholder}
        value={draft[key]}
        maxLength={5}
        keyboardType="number-pad"
        invalid={isBad(field)}
        onChange={(typed) => change({ [key]: toLatinDigits(typed) })}
      />
    </FormField>
  );
  // Day, start and end share one message line, where a fault of the start goes before one of the
  // end; the inputs are still marked one by one. The day picker is bounded, from now on for an
  // event and back to the window's first day for a report, but the times are not, so an hour of
  // today that has already passed can be entered and is caught by the check. The status message
  // stands outside the chips, so it also shows where the chips do not.
  return (
    <>
      <FormField label={t('events.title')} error={error('title')}>
        <TextLine
          label={t('events.title')}
          value={draft.title}
          maxLength={TITLE_MAX}
          invalid={isBad('title')}
          onChange={(title) => change({ title })}
        />
      </FormField>
      <BrandField
        ctx={ctx}
        brands={brands}
        value={draft.brandId}
        error={error('brand')}
        onChange={(brandId) => change({ brandId })}
      />
      <FormField label={t('news.when')} error={error('start') ?? error('end')}>
        <View style={styles.pair}>
          <DateField
            label={t('news.date')}
            value={draft.startDate}
            display={dateLong(ctx, draft.startDate)}
            minimumDate={isEvent ? now : reportWindow(now).min}
            maximumDate={isEvent ? undefined : now}
            invalid={isBad('start')}
            onChange={(startDate) => change({ startDate })}
          />
        </View>
        <View style={[styles.pair, styles.below]}>
          <TimeField
            label={t('events.starts')}
            value={draft.startTime}
            invalid={isBad('start')}
            onChange={(startTime) => change({ startTime })}
          />
          <TimeField
            label={`${t('events.ends')} · ${t('common.optional')}`}
            value={draft.endTime}
            invalid={isBad('end')}
            onChange={(endTime) => change({ endTime })}
          />
        </View>
        {draft.endTime && <LinkButton small label={t('events.no_end')} onPress={() => change({ endTime: null })} />}
      </FormField>
      <FormField label={t('events.venue')} error={error('venue')}>
        <IconInput
          icon="pin"
          label={t('events.venue')}
          value={draft.venue}
          maxLength={VENUE_MAX}
          invalid={isBad('venue')}
          onChange={(venue) => change({ venue })}
        />
      </FormField>
      {isEvent && number('capacity', 'capacity', t('events.capacity'), t('events.seats_no_limit'))}
      {isEvent && number('maxGuests', 'guests', t('events.guests_per_rsvp'), '0')}
      <Swatches colours={CARD_COLOURS} value={draft.brandColor} onChange={(brandColor) => change({ brandColor })} />
      <PhotoField
        ctx={ctx}
        photos={draft.photos}
        error={error('photos')}
        busy={busy}
        onChange={(photos) => change({ photos })}
      />
      {isEvent && isNew && (
        <Chips
          label={t('events.status')}
          chips={STATUSES.map(([value, key]) => ({ value, label: t(key), selected: value === draft.status }))}
          onSelect={(status) => change({ status })}
        />
      )}
      <FieldError text={error('status')} />
    </>
  );
}

const styles = StyleSheet.create({ pair: { flexDirection: 'row', gap: 10 }, below: { marginTop: 10 } });
