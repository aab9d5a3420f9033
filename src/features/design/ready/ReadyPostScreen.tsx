import { useState } from 'react';

import type { Failure } from '@/core/feature/failureOf';
import { recordOf, textOf } from '@/core/feature/parse';
import { createSendKey } from '@/core/feature/sendKey';
import { useSend } from '@/core/feature/useSend';

import { OVERVIEW_READ, READY_POSTS } from '../desk/apiPaths';
import { failureText } from '../desk/failureText';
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
  const [keys] = useState(() => createSendKey());
  const [tried, setTried] = useState<'brand' | 'all' | null>(null);
  const [failure, setFailure] = useState<Failure | null>(null);
  const { busy, run } = useSend();

  const brandId = chosenOrOnly(typed.brandId, brands);
  const form = { ...typed, brandId };
  const problems = readyProblems(ctx, form, list.items, served);
  const refused = readyServerError(ctx, failure?.fields ?? []);
  const errors = {
    ...refused,
    ...(tried === 'all' && problems),
    ...(tried && problems.brand && { brand: problems.brand }),
  };
  function change(part: Partial<ReadyForm>): void {
    setForm((before) => ({ ...before, ...part }));
    if (failure?.kind === 'invalid') setFailure(null);
  }

  async function send(): Promise<void> {
    setTried('all');
    if (present(problems)) return;
    const body = readyPostBody(
      form,
      list.items.flatMap(({ uploaded }) => uploaded ?? []),
      served,
    );
    const sentKeys = list.items.map(({ key }) => key);
    const reply = await run(() => source.write('POST', READY_POSTS, { client_uuid: keys.keyFor(body), ...body }));
    if (!reply) return;
    if (reply.kind === 'ok') {
      const made = textOf(recordOf(recordOf(reply.body)['request'])['id']);
      return base.filed(made ? requestPath(made) : homeKindPath('ready'));
    }
    if (reply.details['reason'] === 'client_uuid_reused') keys.done();
    list.setItems((items) => applyFileProblems(items, sentKeys, reply.fields));
    setFailure(reply);
  }

  const banner = failure?.unanswered
    ? ctx.t('design.ready_no_answer')
    : failure && !present(refused)
      ? failureText(ctx, failure, 'design.ready_post_send_note')
      : null;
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
      banner={banner}
      action={{ label: ctx.t('design.ready_send'), busy, onPress: () => void send() }}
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
