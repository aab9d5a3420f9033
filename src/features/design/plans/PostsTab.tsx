/*
 * Lets a month and a brand be chosen, then shows either a form for that plan or the plan already
 * sent. What is typed is kept separately for each pair of brand and month, so moving between them
 * loses nothing. Saving has two steps in a fixed order: the plan goes first, because the voice
 * note is filed under the id in its answer. That answer stands in for the data that was read until
 * a newer read replaces it.
 */
import { useState } from 'react';

import { useWrite } from '@/core/feature/useWrite';
import { baghdadDay } from '@/core/format/days';
import { Chips } from '@/ui/form/Chips';
import { FormField } from '@/ui/form/FormField';
import { KindList } from '@/ui/form/KindList';
import { type VoiceFile, voiceNoteWrite, voiceProblem } from '@/ui/voice/voiceNote';
import { VoiceNoteDraft } from '@/ui/voice/VoiceNoteDraft';

import { CAMPAIGNS_READ, campaignVoiceBase } from '../desk/apiPaths';
import { Unread } from '../desk/Unread';
import { useBase, useDesignRead } from '../desk/useBase';
import { chosenOrOnly } from '../form/chosenOrOnly';
import { FormPage, type TabProps } from '../form/FormPage';
import { CampaignFields } from './CampaignFields';
import { brandOf, type CampaignDraft, campaignOf, campaignProblems, draftFor } from './campaignRules';
import { brandRows, campaignRefusal } from './campaignTexts';
import { monthWord } from './dollars';
import { type CampaignsBody, parseCampaigns } from './planSchemas';
import { campaignWrite } from './planWrites';
import { SentCampaign } from './SentCampaign';

interface Props extends TabProps {
  /**
   * Only the starting place: it seeds the state once, and later changes of this prop do not move
   * the form.
   */
  readonly startBrand: string | null;
  readonly startMonth: string | null;
}

/** What was typed for one brand and month. With it the form is shown in place of the sent plan. */
interface Edit {
  readonly draft: CampaignDraft;
  readonly voice: VoiceFile | null;
}

/** A brand's plan of posts for a month. */
export function PostsTab({ top, away, startBrand, startMonth }: Props) {
  const base = useBase();
  const { ctx, nav, source } = base;
  const { t } = ctx;
  const read = useDesignRead(base, CAMPAIGNS_READ, parseCampaigns);
  // The month is cut to its first seven characters, year and month, which is the form used in the
  // keys and chips.
  const [place, setPlace] = useState({ brand: startBrand, month: startMonth?.slice(0, 7) });
  const [edits, setEdits] = useState<Readonly<Record<string, Edit | undefined>>>({});
  /** The answer to a save stands in until a later read has come. */
  const [saved, setSaved] = useState<{ body: CampaignsBody; over: unknown } | null>(null);
  const [tried, setTried] = useState(false);
  const [isRecording, setRecording] = useState(false);
  const { busy, notice, refuse, send } = useWrite({ refusal: (failure) => campaignRefusal(ctx, failure) });
  // Compared by identity: as soon as the read delivers another object, the stored answer no longer
  // applies.
  const body = saved && saved.over === read.data ? saved.body : read.data;
  if (!body)
    return (
      <FormPage top={top} onBack={nav.back} action={null}>
        <Unread ctx={ctx} read={read} />
      </FormPage>
    );

  // Without a choice the first month on offer is used, or the current month in Baghdad if there is
  // none.
  const month = place.month ?? body.months[0] ?? baghdadDay(ctx.now).slice(0, 7);
  const brand = brandOf(body, chosenOrOnly(place.brand, body.brands));
  const plan = campaignOf(body, brand?.id ?? null, month);
  const key = `${brand?.id}/${month}`;
  // A starting edit without a voice note, used both for a plan not sent yet and when a sent one is
  // opened for editing.
  const fresh = brand && { draft: draftFor(body, brand.id, month), voice: null };
  // Typed work comes first. With none, a sent plan gives null and is shown as sent, while a month
  // without a plan opens the form straight away.
  const edit = edits[key] ?? (plan ? null : fresh);
  // Null is stored as undefined, so the lookup falls back to the sent plan or a fresh form. The
  // edits of other brands and months are untouched.
  const setEdit = (next: Edit | null) => setEdits((before) => ({ ...before, [key]: next ?? undefined }));
  // Errors and the notice belong to the place being left, so both are reset; the edits stay.
  function move(next: Partial<typeof place>): void {
    setPlace({ ...place, ...next });
    setTried(false);
    refuse(null);
  }

  async function save({ draft: typed, voice }: Edit): Promise<void> {
    setTried(true);
    // after a lost answer the plan may have its boost, and then the amount is neither shown nor sent
    const draft = plan?.boost ? { ...typed, boost: '' } : typed;
    // Runs on the adjusted draft, so an amount that is no longer visible cannot block the save.
    if (campaignProblems(draft, brand).length > 0) return;
    const end = await send(campaignWrite(source, draft, plan));
    // an earlier send may have arrived, and be what is in the way
    if (end?.kind === 'refused' && end.failure.kind === 'invalid') read.refresh();
    // With any other end the edit stays in place, ready to be sent again.
    if (end?.kind !== 'done') return;
    const answer = parseCampaigns(end.answer);
    setSaved(answer && { body: answer, over: read.data });
    const hasFailed = t('design.voice_note_after_failed_campaign');
    if (voice && !answer?.saved) return refuse(hasFailed); // the next send takes the note along
    // Sent only after the plan is done. The empty fallback is not reached with a voice note, as
    // the line above has returned when no id came back.
    const note = voice && (await send(voiceNoteWrite(source.write, campaignVoiceBase(answer?.saved ?? ''), voice)));
    // It is not known whether the note arrived, so the edit and its recording are kept for another
    // try.
    if (note?.kind === 'unsure') return;
    // The plan itself has been saved here, so the message says so along with the reason the note
    // failed. The edit is then closed, just as after a full success.
    if (note && 'failure' in note) refuse(`${hasFailed} ${voiceProblem(ctx, note.failure)}`);
    setEdit(null);
  }

  // Offered only for a plan marked editable. Pressing it stores a fresh edit under the current
  // key, which swaps the sent plan for the form.
  const change = plan?.editable
    ? { label: t('design.campaign_edit'), note: t('design.campaign_edit_note'), onPress: () => setEdit(fresh) }
    : null;
  const sending = edit && {
    label: t('design.campaign_send'),
    // the plan would go without what is being said
    note: isRecording ? t('team_request.stop_recording') : null,
    disabled: isRecording,
    busy,
    onPress: () => void save(edit),
  };
  return (
    <FormPage top={top} onBack={nav.back} banner={notice} action={sending ?? change} page={Boolean(edit)}>
      <FormField label={t('design.month')}>
        <Chips
          a11yLabel={t('design.month')}
          onSelect={(next) => move({ month: next })}
          chips={[...new Set([...body.months, month])]
            .toSorted()
            .map((value) => ({ value, label: monthWord(ctx, value), selected: value === month }))}
        />
      </FormField>
      <FormField label={t('design.brand')}>
        <KindList
          a11yLabel={t('design.brand')}
          rows={brandRows(ctx, body, month, brand?.id ?? null)}
          onSelect={(next) => move({ brand: next })}
        />
      </FormField>
      {brand && edit && (
        <>
          <CampaignFields
            ctx={ctx}
            brand={brand}
            draft={edit.draft}
            isBoosted={Boolean(plan?.boost)}
            tried={tried}
            onChange={(draft) => setEdit({ ...edit, draft })}
          />
          <VoiceNoteDraft
            key={key}
            ctx={ctx}
            value={edit.voice}
            existing={plan?.has_voice}
            disabled={busy}
            away={away}
            onRecording={setRecording}
            onChange={(voice) => setEdit({ ...edit, voice })}
          />
        </>
      )}
      {brand && plan && !edit && <SentCampaign base={base} plan={plan} brand={brand} />}
    </FormPage>
  );
}
