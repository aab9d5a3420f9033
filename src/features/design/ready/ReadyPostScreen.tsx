import { useState } from 'react';

import { recordOf, textOf } from '@/core/feature/parse';
import { useWrite } from '@/core/feature/useWrite';
import type { InvalidField } from '@/core/sync/pull/readState';

import { OVERVIEW_READ } from '../desk/apiPaths';
import { refusalText } from '../desk/failureText';
import { parseOverview } from '../desk/requestSchemas';
import { Unread } from '../desk/Unread';
import { useBase, useDesignRead } from '../desk/useBase';
import { chosenOrOnly } from '../form/chosenOrOnly';
import { present } from '../form/fieldRules';
import { FormPage, type TabProps } from '../form/FormPage';
import { NamedChips } from '../form/NamedChips';
import { homeKindPath, requestPath } from '../links';
import { ReadyFields } from './ReadyFields';
import { applyFileProblems } from './readyFiles';
import { ReadyFilesField } from './ReadyFilesField';
import { type ReadyForm, readyPostBody, readyProblems, readyServerError } from './readyPost';
import { readyPostWrite } from './readyPostWrite';
import { useReadyFiles } from './useReadyFiles';

const EMPTY: ReadyForm = {
  brandId: null,
  description: '',
  caption: '',
  date: null,
  autoDate: true,
  links: '',
  publishAs: 'post',
};

/** Hands in finished photos and videos, to be published as they are. */
export function ReadyPostScreen({ top }: TabProps) {
  const base = useBase();
  const { ctx, nav, served, source } = base;
  const overview = useDesignRead(base, OVERVIEW_READ, parseOverview);
  const brands = overview.data?.account.brands ?? [];
  const list = useReadyFiles(base, served.readyFiles);
  const [typed, setForm] = useState(EMPTY);
  const [tried, setTried] = useState<'brand' | 'all' | null>(null);
  const [refusedFields, setRefusedFields] = useState<readonly InvalidField[]>([]);
  const { busy, notice, refuse, send } = useWrite({ refusal: (failure) => refusalText(ctx, failure) });

  const brandId = chosenOrOnly(typed.brandId, brands);
  const form = { ...typed, brandId };
  const problems = readyProblems(ctx, form, list.items, served);
  const refused = readyServerError(ctx, refusedFields);
  const errors = {
    ...refused,
    ...(tried === 'all' && problems),
    ...(tried && problems.brand && { brand: problems.brand }),
  };
  function change(part: Partial<ReadyForm>): void {
    setForm((before) => ({ ...before, ...part }));
    if (refusedFields.length === 0) return;
    setRefusedFields([]);
    refuse(null);
  }

  async function submit(): Promise<void> {
    setTried('all');
    if (present(problems)) return;
    const uploads = list.items.flatMap(({ uploaded }) => uploaded ?? []);
    const sentKeys = list.items.map(({ key }) => key);
    const end = await send(readyPostWrite(source, readyPostBody(form, uploads, served)));
    if (end?.kind === 'done') {
      const made = textOf(recordOf(recordOf(end.answer)['request'])['id']);
      return base.filed(made ? requestPath(made) : homeKindPath('ready'));
    }
    if (end?.kind !== 'refused') return;
    const { fields } = end.failure;
    list.setItems((items) => applyFileProblems(items, sentKeys, fields));
    setRefusedFields(fields);
  }

  if (!overview.data)
    return (
      <FormPage top={top} onBack={nav.back} action={null}>
        <Unread ctx={ctx} read={overview} />
      </FormPage>
    );
  return (
    <FormPage
      top={top}
      onBack={nav.back}
      banner={notice}
      action={{ label: ctx.t('design.ready_send'), busy, onPress: () => void submit() }}
    >
      <NamedChips
        ctx={ctx}
        label={ctx.t('design.brand')}
        choices={brands}
        value={brandId}
        error={errors.brand}
        onChange={(next) => {
          change({ brandId: next });
          list.again(next, list.items);
        }}
      />
      <ReadyFilesField
        ctx={ctx}
        items={list.items}
        many={served.readyFiles}
        notice={list.notice}
        error={errors.file}
        onRemove={list.remove}
        onChoose={(from) => (brandId ? void list.choose(brandId, from) : setTried(tried ?? 'brand'))}
        onRetry={(item) => brandId && list.again(brandId, [item])}
      />
      <ReadyFields ctx={ctx} form={form} served={served} errors={errors} onChange={change} />
    </FormPage>
  );
}
