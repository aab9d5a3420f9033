/*
 * Shows the brand days of one set of rules and lets the user add, change or cancel them. One form
 * at most is open, held in form and filled by open from an existing day or from nothing. Saving
 * and cancelling both go through sendOne, which sends the write, sets the success line and closes
 * the form once it has no more use. The texts and the controls on offer are derived by brandDaysVM
 * from the days, the form and the manager's id.
 */
import { useState } from 'react';

import { ask } from '@/core/feature/ask';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { baghdadDay } from '@/core/format/days';
import type { TextKey } from '@/core/lang/i18n';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';

import { Block } from '../../kit/Block';
import { Line } from '../../kit/Line';
import { NoticeLine } from '../../kit/NoticeLine';
import type { TeamScreen } from '../../kit/useTeamScreen';
import { useTeamWrite } from '../../kit/useTeamWrite';
import { brandDayBody, type BrandDayForm, brandFormOf } from '../data/brandDayForm';
import { type BrandDaysOff, parseTeamRules } from '../data/parseTeamRules';
import { rulesWrites } from '../data/rulesWrites';
import type { TeamRulesRead } from '../data/useTeamRulesRead';
import { brandDaysVM, type BrandItemVM } from '../model/brandDaysVM';
import { refusalLine } from '../model/refusalLine';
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
  const [form, setForm] = useState<BrandDayForm | null>(null);
  const { busy, notice, refuse, send } = useTeamWrite(
    read,
    parseTeamRules,
    (failure) => refusalLine(ctx, failure),
    // an open form can be sent again, a cancelled day is not there any more
    form ? null : bdo.items,
  );
  // A key and not the finished words, so that it is translated at each render.
  const [saved, setSaved] = useState<TextKey | null>(null);
  // Null both for the own days and for an unknown manager. The check in canAdd has to look at
  // actingFor itself, which is undefined in the first case and null in the second.
  const cmId = actingFor?.id ?? null;
  const vm = brandDaysVM(ctx, bdo, form, cmId);
  // without the manager's id the server would file a new day as the standin's own
  const canAdd = vm.canAdd && actingFor !== null;

  // The old success line goes first, so that it does not stand beside a write that is still
  // running or has failed.
  async function sendOne<Body extends object>(write: OnlineWrite<Body>, words: TextKey): Promise<void> {
    setSaved(null);
    const end = await send(write);
    // A not_found refusal closes the form as a success does, but sets no success line. After other
    // refusals, or without an end, the form stays open with its input, so that it can be sent
    // again.
    const isGone = end?.kind === 'refused' && end.failure.kind === 'not_found';
    if (isGone) refuse(null);
    if (end?.kind === 'done') setSaved(words);
    if (isGone || end?.kind === 'done') setForm(null);
  }
  function save(): void {
    // Without an open form, or with one that brandDayBody turns into null, nothing is sent.
    const body = form && brandDayBody(form, cmId);
    if (body) void sendOne(rulesWrites.saveBrandDay(body), 'team_rules.brand_saved');
  }
  async function cancel({ id, title }: BrandItemVM): Promise<void> {
    // The key and the style cross over here: the key cancel stands for cancelling the brand day
    // and is the destructive button, while the button with the style cancel has the key keep. The
    // check below compares the key, so any other answer leaves the day alone.
    const buttons = [
      { key: 'cancel', label: t('team_rules.brand_cancel'), style: 'destructive' },
      { key: 'keep', label: t('team_rules.brand_keep'), style: 'cancel' },
    ] as const;
    if ((await ask({ title: t('team_rules.brand_cancel_title'), body: title, buttons })) === 'cancel')
      await sendOne(rulesWrites.cancelBrandDay(id), 'team_rules.brand_cancelled');
  }
  // Without an id, or with one that is not among the items, find gives undefined and the form
  // starts as a new day. A form that is already open is replaced together with its input.
  function open(id?: string): void {
    refuse(null);
    setSaved(null);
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
      <NoticeLine error={notice} saved={saved && t(saved)} />
      {vm.form && (
        <PulseCta label={t('team_rules.brand_save')} disabled={!vm.form.save || !online} busy={busy} onPress={save} />
      )}
      {vm.form && <GhostButton label={t('team_rules.brand_close')} disabled={busy} onPress={() => setForm(null)} />}
      {canAdd && <GhostButton icon="plus" label={t('team_rules.brand_add')} onPress={() => open()} />}
    </Block>
  );
}
