import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { Chips } from '@/ui/form/Chips';
import { FormField } from '@/ui/form/FormField';
import { TextArea } from '@/ui/form/TextArea';

import { BrandField } from '../../kit/BrandField';
import { Swatches } from '../../kit/Swatches';
import { STATUSES } from '../data/legacyEvents';
import { BRAND_COLOURS, endsEarly, isCapacityBad, type LegacyForm } from '../model/form';
import { STATUS_KEY } from '../model/legacyVM';
import { DateRow, Line, Stepper } from './fields';

interface Props {
  ctx: ViewContext;
  form: LegacyForm;
  /** By their names. */
  brands: readonly string[];
  change: (fields: Partial<LegacyForm>) => void;
}

export function LegacyFields({ ctx, form, brands, change }: Props) {
  const { t } = ctx;
  const bind = <Field extends keyof LegacyForm>(field: Field, key: TextKey) => ({
    label: t(key),
    value: form[field],
    onChange: (value: NonNullable<LegacyForm[Field]>) => change({ [field]: value }),
  });
  const near = form.start;
  return (
    <>
      <BrandField
        ctx={ctx}
        brands={brands.map((id) => ({ id, name: { ar: id, en: id } }))}
        {...bind('brand', 'events.brand')}
      />
      <Line {...bind('title', 'events.title')} />
      <Line {...bind('eyebrow', 'events.eyebrow')} />
      <Line {...bind('subtitle', 'events.subtitle')} />
      <FormField label={t('events.description')}>
        <TextArea {...bind('description', 'events.description')} />
      </FormField>
      <DateRow ctx={ctx} near={near} {...bind('start', 'events.starts')} />
      <DateRow
        ctx={ctx}
        near={near + 7_200_000}
        {...bind('end', 'events.ends')}
        error={endsEarly(form) ? t('events.error_ends_before_start') : null}
        onClear={() => change({ end: null })}
      />
      <DateRow
        ctx={ctx}
        near={near}
        {...bind('deadline', 'events.rsvpDeadline')}
        onClear={() => change({ deadline: null })}
      />
      <Line {...bind('venue', 'events.venue')} />
      <Line {...bind('address', 'events.venueAddress')} />
      <Line {...bind('mapLink', 'events.venueMapLink')} keyboardType="url" />
      <Line
        {...bind('capacity', 'events.capacity')}
        keyboardType="number-pad"
        error={isCapacityBad(form) ? t('events.capacityNotWhole') : null}
      />
      <Stepper {...bind('maxGuests', 'events.guests_per_rsvp')} max={20} />
      <Swatches colours={BRAND_COLOURS} {...bind('colour', 'events.card_colour')} />
      <Chips
        label={t('events.status')}
        chips={STATUSES.map((value) => ({ value, label: t(STATUS_KEY[value]), selected: value === form.status }))}
        onSelect={(status) => change({ status })}
      />
    </>
  );
}
