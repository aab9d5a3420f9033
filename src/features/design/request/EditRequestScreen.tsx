/*
 * Loads a request, lets its description, answers and added files be changed, and sends only what
 * differs. Edits live beside the loaded data rather than in a copy of it: null means untouched,
 * and the inputs then show the request's own values. `save` checks locally, sends through
 * `useWrite`, and then either leaves the screen or puts the server's refusals next to the fields.
 * The next edit takes those refusals away.
 */
import { useState } from 'react';

import { lookUp } from '@/core/feature/lookUp';
import { useWrite } from '@/core/feature/useWrite';
import { Note } from '@/ui/status/Note';

import { catalogRead, requestRead } from '../desk/apiPaths';
import { categoryOf, parseCatalog } from '../desk/catalog';
import { refusalText } from '../desk/failureText';
import { hiddenOrGated } from '../desk/hiddenOrGated';
import { parseDetail } from '../desk/requestSchemas';
import { Unread } from '../desk/Unread';
import { useBase, useDesignRead } from '../desk/useBase';
import { AttachField } from '../form/AttachField';
import { FieldInputs } from '../form/FieldInputs';
import { attachmentFields, checkFields, cleanValues, type FormValues, inputFields, present } from '../form/fieldRules';
import { type FieldErrors, fieldErrorTexts, fieldLabel, fieldRefusals } from '../form/fieldTexts';
import { FormPage } from '../form/FormPage';
import { TextField } from '../form/TextField';
import { UploadBar } from '../form/UploadBar';
import { requestPath } from '../links';
import { editRequest } from './requestActions';
import { DESCRIPTION_MAX, descriptionError } from './requestForm';
import type { FieldFiles } from './requestWrites';

/** Changes a request that the studio has not accepted yet. */
export function EditRequestScreen({ id }: { readonly id: string }) {
  const base = useBase(requestPath(id));
  const { ctx, nav, source } = base;
  const read = useDesignRead(base, requestRead(id), parseDetail);
  const request = read.data?.request;
  // The catalog is asked for by the request's brand, so the path stays null until the request has
  // been read. A request without a brand asks with a null id.
  const catalog = useDesignRead(base, request ? catalogRead(request.brand?.id ?? null) : null, parseCatalog);
  // null while untouched
  const [typed, setTyped] = useState<string | null>(null);
  // The first change to an input replaces null with the whole set of values, which from then on is
  // shown instead of `request.field_values`.
  const [answers, setAnswers] = useState<FormValues | null>(null);
  // Holds only files added on this screen, listed under the key of their field.
  const [add, setAdd] = useState<FieldFiles>({});
  const [tried, setTried] = useState(false);
  const [refused, setRefused] = useState<FieldErrors>({});
  const [progress, setProgress] = useState<number | null>(null);
  const { busy, notice, refuse, send } = useWrite({
    refusal: (failure) =>
      failure.fields.length > 0 ? ctx.t('design.fields_refused_on_send') : refusalText(ctx, failure),
  });

  const specs = categoryOf(catalog.data, request?.category?.code)?.field_schema.fields ?? [];
  // Only a real difference counts as a change. With "Logo" stored, typing "Logo " gives null here,
  // while clearing the field gives an empty text that is sent as a change.
  const description = typed !== null && typed.trim() !== (request?.description ?? '') ? typed : null;
  const wrongText = description === null ? null : descriptionError(ctx, description);
  // The answers are checked only once one was changed, so a request whose stored answers would
  // fail today's checks can still get a new description.
  const wrong: FieldErrors = {
    ...fieldErrorTexts(ctx, answers ? checkFields(inputFields(specs), answers) : []),
    ...(wrongText && { description: wrongText }),
  };
  // Local errors show only after the first attempt to save. They are spread last, so for a field
  // with both kinds the local error wins over the server's.
  const errors: FieldErrors = { ...refused, ...(tried && wrong) };
  // Also false while the request is not loaded yet; without it the page gets no save button.
  const isOpen = request?.status === 'submitted' && !read.data?.read_only;

  // Runs on each edit, since a refusal speaks of values that are no longer in the form. Without
  // refused fields it returns at once and leaves the notice alone.
  function takeBack(): void {
    if (!present(refused)) return;
    setRefused({});
    refuse(null);
  }

  async function save(): Promise<void> {
    // Set before the check, so that a save stopped by the next line makes its errors visible.
    // `wrong` does not depend on `tried`, so the value of this render is already right.
    setTried(true);
    if (present(wrong)) return;
    // With nothing changed the screen closes without a write. Each list in `add` is tested for
    // content, because a field's key stays there after its files were taken out again.
    if (description === null && !answers && !Object.values(add).some(present)) return nav.back();
    setRefused({});
    // A null `description` or `field_values` stands for "not changed".
    const changes = { description, field_values: answers && cleanValues(specs, answers), add };
    const end = await send(editRequest(source, id, changes, setProgress));
    // Only a finished write leaves the screen. After any other end the input stays as it was, and
    // a refusal is spread over the fields it names.
    if (end?.kind === 'done') nav.back();
    else if (end?.kind === 'refused') setRefused(fieldRefusals(ctx, end.failure.fields));
  }

  const action = isOpen ? { label: ctx.t('design.save_changes'), busy, onPress: () => void save() } : null;
  return (
    hiddenOrGated(base, read) ?? (
      <FormPage title={ctx.t('design.edit_request')} banner={notice} action={action} onBack={nav.back}>
        <Unread ctx={ctx} read={read} />
        {request && !isOpen && <Note tone="warning" text={ctx.t('design.no_longer_editable')} />}
        {request && (
          <>
            <TextField
              label={ctx.t('design.description')}
              value={typed ?? request.description ?? ''}
              max={DESCRIPTION_MAX}
              error={errors['description']}
              onChange={(text) => {
                setTyped(text);
                takeBack();
              }}
            />
            <Unread ctx={ctx} read={catalog} />
            <FieldInputs
              ctx={ctx}
              specs={specs}
              values={answers ?? request.field_values}
              errors={errors}
              onChange={(values) => {
                setAnswers(values);
                takeBack();
              }}
            />
            {attachmentFields(specs).map((spec) => (
              <AttachField
                key={spec.key}
                ctx={ctx}
                label={fieldLabel(spec, ctx.lang)}
                error={lookUp(errors, spec.key)}
                value={lookUp(add, spec.key) ?? []}
                onChange={(list) => {
                  setAdd({ ...add, [spec.key]: list });
                  takeBack();
                }}
              />
            ))}
            <UploadBar share={progress} />
          </>
        )}
      </FormPage>
    )
  );
}
