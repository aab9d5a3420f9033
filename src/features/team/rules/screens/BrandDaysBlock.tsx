import { useState } from 'react';

import { ask } from '@/core/feature/ask';
import { useSend } from '@/core/feature/useSend';
import { baghdadDay } from '@/core/format/days';
import type { TextKey } from '@/core/lang/i18n';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';

import { Block } from '../../kit/Block';
import { Line } from '../../kit/Line';
import { type Notice, NoticeLine } from '../../kit/NoticeLine';
import type { TeamScreen } from '../../kit/useTeamScreen';
import type { Written } from '../../kit/writeNow';
import { brandDayBody, type BrandDayForm, brandFormOf } from '../data/brandDayForm';
import type { BrandDaysOff } from '../data/parseTeamRules';
import type { TeamRulesRead } from '../data/useTeamRulesRead';
import { brandDaysVM, type BrandItemVM } from '../model/brandDaysVM';
import { errorLine } from '../model/errorLine';
import { BrandDayFields } from '../parts/BrandDayFields';
import { BrandDayRow } from '../parts/BrandDayRow';

interface Props {
  screen: TeamScreen;
  read: TeamRulesRead;
  bdo: BrandDaysOff;
  /** The country manager for whom the employee stands in; left out for the own days. */
  actingFor?: { readonly id: string } | null;
}

export function BrandDaysBlock({ screen: { ctx, online }, read, bdo, actingFor }: Props) {
  const { t } = ctx;
  const { busy, run } = useSend();
  const [form, setForm] = useState<BrandDayForm | null>(null);
  const [notice, setNotice] = useState<Notice | null>(null);
  const cmId = actingFor?.id ?? null;
  const vm = brandDaysVM(ctx, bdo, form, cmId);
  // without the manager's id the server would file a new day as the standin's own
  const canAdd = vm.canAdd && actingFor !== null;

  async function send(write: () => Promise<Written<unknown>>, saved: TextKey): Promise<void> {
    setNotice(null);
    const result = await run(write);
    if (!result) return;
    if (result.ok || result.notFound) setForm(null);
    if (result.ok) setNotice({ kind: 'saved', text: t(saved) });
    else if (result.notFound) void read.reload();
    else setNotice({ kind: 'error', text: errorLine(ctx, result) });
  }
  function save(): void {
    const body = form && brandDayBody(form, cmId);
    if (body) void send(() => read.saveBrandDay(body), 'team_rules.brand_saved');
  }
  async function cancel({ id, title }: BrandItemVM): Promise<void> {
    const buttons = [
      { key: 'cancel', label: t('team_rules.brand_cancel'), style: 'destructive' },
      { key: 'keep', label: t('team_rules.brand_keep'), style: 'cancel' },
    ] as const;
    if ((await ask({ title: t('team_rules.brand_cancel_title'), body: title, buttons })) === 'cancel')
      await send(() => read.cancelBrandDay(id), 'team_rules.brand_cancelled');
  }
  function open(id?: string): void {
    setNotice(null);
    setForm(
      brandFormOf(
        bdo,
        bdo.items.find((item) => item.id === id),
      ),
    );
  }

  return (
    <Block title={vm.title} explain={vm.explain}>
      <Line text={vm.none} ink="tertiary" />
      {vm.items.map((item) => (
        <BrandDayRow
          key={item.id}
          item={item}
          canSend={online && !busy}
          onEdit={() => open(item.id)}
          onCancel={() => void cancel(item)}
        />
      ))}
      {form && vm.form && (
        <BrandDayFields
          vm={vm.form}
          bdo={bdo}
          form={form}
          minDate={baghdadDay(ctx.now)}
          edit={(change) => setForm((held) => held && { ...held, ...change(held) })}
        />
      )}
      <NoticeLine notice={notice} />
      {vm.form && (
        <PulseCta label={t('team_rules.brand_save')} disabled={!vm.form.save || !online} busy={busy} onPress={save} />
      )}
      {vm.form && <GhostButton label={t('team_rules.brand_close')} disabled={busy} onPress={() => setForm(null)} />}
      {canAdd && <GhostButton icon="plus" label={t('team_rules.brand_add')} onPress={() => open()} />}
    </Block>
  );
}
