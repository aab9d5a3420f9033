import { useState } from 'react';
import { View } from 'react-native';

import { formatDate } from '@/core/format/dates';
import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { AmountField } from '@/ui/form/AmountField';
import { DateField } from '@/ui/form/DateField';
import { FieldError } from '@/ui/form/FieldError';
import { FieldLabel } from '@/ui/form/FieldLabel';
import { TextLine } from '@/ui/form/TextLine';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { AttachSheet } from '@/ui/pick/AttachSheet';
import { Note } from '@/ui/status/Note';

import {
  CONF_PLACE_MAX,
  CONF_TITLE_MAX,
  confCreateBody,
  confFormProblems,
  type ConfProblem,
  confRoom,
} from '../conference';
import type { ConfOptions } from '../data/confRecords';
import { brandName, rt } from '../formats';
import { ChipRow } from '../parts/ChipRow';
import { FileLine } from '../parts/FileLine';
import { FormEnd } from '../parts/FormEnd';
import { RqPage, type RqScroll } from '../parts/RqPage';
import { useConfFiles } from '../parts/useConfFiles';
import { useFiling } from '../parts/useFiling';
import { useConfOptions } from '../reads';
import { rqConferencePath } from '../rqPaths';
import { rqWrites } from '../writes';

/** Asks the owner to pay for a conference. */
export function ConferenceFormScreen({ scroll }: { scroll?: RqScroll }) {
  return (
    <RqPage scroll={scroll} title="conference_title" query={useConfOptions()}>
      {(options, ctx) => <Form ctx={ctx} options={options} />}
    </RqPage>
  );
}

const EMPTY = { brand_id: '', title: '', place: '', note: '', starts_on: '', ends_on: '', amount: '' };

function Form({ ctx, options: { brands, max_files: maxFiles } }: { ctx: ViewContext; options: ConfOptions }) {
  const t = rt(ctx);
  const [draft, setDraft] = useState({ ...EMPTY, brand_id: (brands.length === 1 && brands[0]?.id) || '' });
  const [isPicking, setIsPicking] = useState(false);
  const [isTried, setIsTried] = useState(false);
  const { uploads, isBad, add, retry, remove } = useConfFiles(maxFiles);
  const { file, busy, notice, view } = useFiling(rqConferencePath);
  const form = { ...draft, uploads };
  const problems = confFormProblems(form);
  const change = (next: Partial<typeof EMPTY>) => setDraft({ ...draft, ...next });

  function send(): void {
    setIsTried(true);
    if (!problems.length) file(rqWrites.conference(confCreateBody(form), uploads));
  }
  const day = (text: string) => (text ? formatDate(text, ctx.lang) : t('choose_day'));
  const isWrong = (problem: ConfProblem) => isTried && problems.includes(problem);
  const firstDay = draft.starts_on ? `${draft.starts_on}T12:00:00Z` : undefined;

  return (
    <>
      <View>
        <FieldLabel label={t('brand')} />
        <ChipRow
          a11yLabel={t('brand')}
          invalid={isWrong('brand')}
          chips={brands.map((brand) => ({
            value: brand.id,
            label: brandName(ctx.lang, brand),
            selected: brand.id === draft.brand_id,
          }))}
          onSelect={(id) => change({ brand_id: id })}
        />
      </View>
      <View>
        <FieldLabel label={t('conf_title')} />
        <TextLine
          label={t('conf_title')}
          value={draft.title}
          invalid={isWrong('title')}
          onChange={(title) => change({ title })}
          maxLength={CONF_TITLE_MAX}
        />
      </View>
      <View>
        <FieldLabel label={t('place')} optional={t('optional')} />
        <TextLine
          label={t('place')}
          value={draft.place}
          onChange={(place) => change({ place: place.slice(0, CONF_PLACE_MAX) })}
          maxLength={CONF_PLACE_MAX}
        />
      </View>
      <View style={{ flexDirection: 'row', gap: 10 }}>
        <DateField
          label={t('first_day')}
          value={draft.starts_on}
          invalid={isWrong('starts')}
          display={day(draft.starts_on)}
          onChange={(first) => change({ starts_on: first, ends_on: draft.ends_on < first ? first : draft.ends_on })}
        />
        <DateField
          label={t('last_day')}
          value={draft.ends_on}
          invalid={isWrong('ends')}
          display={day(draft.ends_on)}
          minimumDate={firstDay}
          onChange={(last) => change({ ends_on: last })}
        />
      </View>
      <View>
        <FieldLabel label={t('amount_iqd')} />
        <AmountField
          label={t('amount_iqd')}
          value={draft.amount}
          invalid={isWrong('amount')}
          onChange={(amount) => change({ amount })}
        />
      </View>
      <CardRow>
        <FieldLabel label={t('files')} optional={t('optional')} />
        {uploads.map((each) => (
          <FileLine key={each.key} ctx={ctx} file={each} onRetry={() => retry(each)} onRemove={() => remove(each)} />
        ))}
        {confRoom(uploads, maxFiles) > 0 ? (
          <GhostButton label={t('file_add')} icon="plus" onPress={() => setIsPicking(true)} />
        ) : (
          <Note text={t('files_full')} />
        )}
        <FieldError text={isBad ? t('conf_file_bad') : null} />
      </CardRow>
      <FormEnd
        ctx={ctx}
        note={draft.note}
        onNote={(note) => change({ note })}
        problems={isTried ? problems.map((problem) => `need_${problem}` as const) : []}
        notice={notice}
        view={view}
        busy={busy}
        onSend={send}
      />
      <AttachSheet ctx={ctx} visible={isPicking} onClose={() => setIsPicking(false)} onPicked={add} />
    </>
  );
}
