import { useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { Chips } from '@/ui/form/Chips';
import { FormField } from '@/ui/form/FormField';
import { KindList } from '@/ui/form/KindList';

import type { DesignServed } from '../desk/designServed';
import { DayField } from '../form/DayField';
import { TextField } from '../form/TextField';
import { CAPTION_MAX, PUBLISH_AS, type ReadyErrors, type ReadyForm } from './readyPost';

interface Props {
  readonly ctx: ViewContext;
  readonly form: ReadyForm;
  readonly served: DesignServed;
  readonly errors: ReadyErrors;
  readonly onChange: (change: Partial<ReadyForm>) => void;
}

/** The words and the day of a ready post. The form with links has a note in place of description and caption. */
export function ReadyFields({
  ctx,
  form,
  served: { readyFiles: many, readyLinks: withLinks },
  errors,
  onChange,
}: Props) {
  const { t } = ctx;
  const [showsLinks, setShowsLinks] = useState(false);
  const days = [
    {
      value: 'auto',
      label: t('design.ready_when_auto'),
      desc: t('design.ready_when_auto_hint'),
      selected: form.autoDate,
    },
    { value: 'day', label: t('design.ready_when_day'), selected: !form.autoDate },
  ];
  return (
    <>
      {withLinks &&
        (showsLinks ? (
          <TextField
            optional
            label={t('design.ready_links')}
            placeholder={t('design.ready_links_hint')}
            value={form.links}
            max={20_000}
            error={errors.links}
            onChange={(links) => onChange({ links })}
          />
        ) : (
          <GhostButton icon="link" label={t('design.ready_add_link')} onPress={() => setShowsLinks(true)} />
        ))}
      {withLinks && (
        <FormField label={t('design.publish_as')}>
          <Chips
            a11yLabel={t('design.publish_as')}
            onSelect={(publishAs) => onChange({ publishAs })}
            chips={PUBLISH_AS.map((value) => ({
              value,
              label: t(`design.posts_format_${value}`),
              selected: value === form.publishAs,
            }))}
          />
        </FormField>
      )}
      <TextField
        optional={withLinks}
        label={t(withLinks ? 'design.campaign_notes' : 'design.description')}
        value={form.description}
        max={4000}
        error={errors.description}
        onChange={(description) => onChange({ description })}
      />
      {!withLinks && (
        <TextField
          optional
          label={t('design.caption')}
          value={form.caption}
          max={CAPTION_MAX}
          error={errors.caption}
          onChange={(caption) => onChange({ caption })}
        />
      )}
      {many && (
        <FormField label={t('design.ready_when')}>
          <KindList
            a11yLabel={t('design.ready_when')}
            rows={days}
            onSelect={(value) => onChange({ autoDate: value === 'auto' })}
          />
        </FormField>
      )}
      {!(many && form.autoDate) && (
        <DayField
          ctx={ctx}
          label={t('design.publish_date')}
          value={form.date}
          error={errors.date}
          onChange={(date) => onChange({ date })}
        />
      )}
    </>
  );
}
