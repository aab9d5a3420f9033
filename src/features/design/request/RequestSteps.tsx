/*
 * Draws the contents of the three steps of a new request. The steps hold no form data themselves:
 * each reads the shared state from `useRequestForm` and reports edits through `change` with only
 * the parts that differ. Where one choice decides which others are possible, the same call also
 * resets the dependent ones, so the form does not keep answers to an earlier choice. Frame, titles
 * and buttons belong to the screen that mounts the steps.
 */
import { lookUp } from '@/core/feature/lookUp';
import type { ViewContext } from '@/core/format/viewContext';
import { FormField } from '@/ui/form/FormField';
import { VoiceNoteDraft } from '@/ui/voice/VoiceNoteDraft';

import { Caption } from '../desk/Caption';
import { Unread } from '../desk/Unread';
import { AttachField } from '../form/AttachField';
import { CalendarView } from '../form/CalendarView';
import { FieldInputs } from '../form/FieldInputs';
import { attachmentFields, isRequired } from '../form/fieldRules';
import { fieldLabel } from '../form/fieldTexts';
import { NamedChips } from '../form/NamedChips';
import { PickedFiles } from '../form/PickedFiles';
import { ProductPicker } from '../form/ProductPicker';
import { TextField } from '../form/TextField';
import { TypeField } from '../form/TypeField';
import { UploadBar } from '../form/UploadBar';
import { DESCRIPTION_MAX } from './requestForm';
import type { RequestFormState } from './useRequestForm';

interface Props {
  readonly ctx: ViewContext;
  readonly state: RequestFormState;
}

/**
 * A new brand empties the products and the day along with it. Another design type empties answers,
 * files and day, since the fields belong to the type; picking the type already chosen is ignored,
 * so it does not wipe what was filled in.
 */
export function WhatStep({ ctx, state: { form, overview, brands, catalog, errors, change } }: Props) {
  // Until the overview is read, its reading state takes the place of the whole step.
  if (!overview.data) return <Unread ctx={ctx} read={overview} />;
  return (
    <>
      <NamedChips
        ctx={ctx}
        label={ctx.t('design.brand')}
        choices={brands}
        value={form.brandId}
        error={errors['brand']}
        onChange={(brandId) => change({ brandId, productIds: [], date: null })}
      />
      {form.brandId && <Unread ctx={ctx} read={catalog} />}
      {catalog.data && (
        <>
          <TypeField
            ctx={ctx}
            title={ctx.t('design.design_type')}
            placeholder={ctx.t('design.choose_a_category')}
            types={catalog.data.categories}
            selected={form.category}
            error={errors['category'] ?? null}
            onPick={(category) => category !== form.category && change({ category, values: {}, files: {}, date: null })}
          />
          <ProductPicker
            ctx={ctx}
            products={catalog.data.products}
            value={form}
            error={errors['products'] ?? null}
            onChange={change}
          />
        </>
      )}
    </>
  );
}

/**
 * `away` says that the step is mounted but not in view; `onRecording` lets the page around it
 * block its button while a voice note is being recorded.
 */
interface DetailsProps extends Props {
  readonly away: boolean;
  readonly onRecording: (isRecording: boolean) => void;
}

/**
 * Attachments come in two ways. Without `stored` they can be picked and changed; with it the files
 * are already fixed and are only listed. The description, the other fields and the voice note can
 * be edited in both cases.
 */
export function DetailsStep({ ctx, state, away, onRecording }: DetailsProps) {
  const { form, category, stored, errors, change } = state;
  // Empty until a category is known, which leaves just the description and the voice note.
  const specs = category?.field_schema.fields ?? [];
  return (
    <>
      <TextField
        label={ctx.t('design.description')}
        placeholder={ctx.t('design.description_hint')}
        value={form.description}
        max={DESCRIPTION_MAX}
        error={errors['description']}
        onChange={(description) => change({ description })}
      />
      <FieldInputs
        ctx={ctx}
        specs={specs}
        values={form.values}
        errors={errors}
        onChange={(values) => change({ values })}
      />
      {attachmentFields(specs).map((spec) => {
        const { key } = spec;
        const [label, error] = [fieldLabel(spec, ctx.lang), lookUp(errors, key)];
        // Whether a field is marked optional is worked out from the current answers, so the mark
        // can change while the form is being filled in. An edit replaces the list of this key and
        // copies the lists of the others.
        if (!stored)
          return (
            <AttachField
              key={key}
              ctx={ctx}
              label={label}
              optional={!isRequired(spec, form.values)}
              error={error}
              value={lookUp(form.files, key) ?? []}
              onChange={(list) => change({ files: { ...form.files, [key]: list } })}
            />
          );
        // `stored` is one list for the whole request, so each field takes out the files that carry
        // its key.
        return (
          <FormField key={key} label={label} error={error}>
            <PickedFiles files={stored.filter(({ field }) => field === key)} />
            <Caption text={ctx.t('design.files_travel_as_they_are')} />
          </FormField>
        );
      })}
      <VoiceNoteDraft ctx={ctx} value={state.voice} onChange={state.setVoice} away={away} onRecording={onRecording} />
    </>
  );
}

/**
 * The request is sent from this step, so the upload bar is shown here. While it is being sent, a
 * tap on another day is ignored and the form keeps the day that is on its way.
 */
export const DayStep = ({ ctx, state: { form, catalog, category, errors, progress, busy, change } }: Props) => (
  <>
    <UploadBar share={progress} />
    <FormField error={errors['date']}>
      <CalendarView
        ctx={ctx}
        read={catalog}
        category={category}
        selected={form.date}
        onPick={(date) => busy || change({ date })}
      />
    </FormField>
  </>
);
