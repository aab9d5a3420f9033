/*
 * Holds the boost request while it is being filled in, checks it and sends it. The draft lives
 * here and flows down to the cards, whose partial changes are merged back into it. Sending stops
 * at the first local problem; otherwise the write goes out and its end either leads away to the
 * list of boosts or leaves the form filled in. Refusals of single cards are matched by position,
 * so they must be dropped as soon as the cards change.
 */
import { useState } from 'react';

import { useAsSent } from '@/core/feature/useAsSent';
import { useWrite } from '@/core/feature/useWrite';
import { baghdadDay } from '@/core/format/days';
import type { TextKey } from '@/core/lang/i18n';
import { cryptoUuid } from '@/core/storage/randomValues';
import type { InvalidField } from '@/core/sync/pull/readState';
import { GhostButton } from '@/ui/button/GhostButton';
import { Segmented } from '@/ui/form/Segmented';

import { BOOSTS_READ } from '../desk/apiPaths';
import { Unread } from '../desk/Unread';
import { useBase, useDesignRead } from '../desk/useBase';
import { FormPage, type TabProps } from '../form/FormPage';
import { NamedChips } from '../form/NamedChips';
import { TextField } from '../form/TextField';
import { homeKindPath } from '../links';
import { CampaignCard, DurationFields, PostCard } from './BoostCards';
import {
  BOOST_CARDS_MAX,
  BOOST_NOTE_MAX,
  boostBrandId,
  type BoostDraft,
  type BoostItem,
  boostProblems,
  emptyBoost,
  emptyItem,
  itemProblems,
  setBoostBrand,
} from './boostRules';
import { boostRefusal, itemRefusal, requestBudgetLine } from './boostTexts';
import { parseBoosts } from './planSchemas';
import { boostWrite, type UploadedImages } from './planWrites';

const TARGETS = ['posts', 'campaign'] as const;

/** Asks for money to be spent on posts, or on a month's plan. */
export function BoostTab({ top }: TabProps) {
  const base = useBase();
  const { ctx, nav, source } = base;
  const { t } = ctx;
  const read = useDesignRead(base, BOOSTS_READ, parseBoosts);
  // The first card gets a fixed key; cards added later get random ones, so no key is used twice.
  const [draft, setDraft] = useState(() => emptyBoost('c0'));
  // One map for the life of the form, changed in place and never replaced. It is handed to each
  // write, so it outlasts a failed attempt, and changing it does not cause a render.
  const [uploaded] = useState<UploadedImages>(() => new Map());
  const [tried, setTried] = useState(false);
  const [refused, setRefused] = useState<readonly InvalidField[]>([]);
  const { busy, notice, refuse, ...write } = useWrite({ refusal: (failure) => boostRefusal(ctx, failure) });
  const [data, send] = useAsSent(read.data, write.send);
  if (!data)
    return (
      <FormPage top={top} onBack={nav.back} action={null}>
        <Unread ctx={ctx} read={read} />
      </FormPage>
    );

  const problems = boostProblems(draft, data, baghdadDay(ctx.now));
  // Merges into the latest draft rather than the one of this render, so two changes in quick
  // succession both count.
  const change = (part: Partial<BoostDraft>) => setDraft((before) => ({ ...before, ...part }));
  // Each edit of the cards goes through here. If the server refused card 2 and card 1 is then
  // removed, the old refusal would point at the wrong card, so both the fields and the notice are
  // cleared.
  function changeCards(edit: (items: readonly BoostItem[]) => readonly BoostItem[]): void {
    setDraft((before) => ({ ...before, items: edit(before.items) }));
    if (refused.length === 0) return;
    setRefused([]); // the server names a card by its place
    refuse(null);
  }

  const submit = async () => {
    setTried(true);
    // The cards are checked only when posts are the target. Half-filled cards left behind after a
    // switch to a campaign must not block sending, as they are not part of that request.
    if (
      problems.length > 0 ||
      (draft.target === 'posts' && draft.items.some((item) => itemProblems(draft, data, item).length > 0))
    )
      return;
    setRefused([]);
    const end = await send(boostWrite(source, draft, data, uploaded));
    if (end?.kind === 'done') return base.filed(homeKindPath('boosts'));
    if (end?.kind !== 'refused') return;
    // Kept as the server gave them; each card looks up its own entry by index when it renders.
    setRefused(end.failure.fields);
    // An invalid request may rest on data that has changed since it was read, such as a post
    // boosted meanwhile, so the choices are read again.
    if (end.failure.kind === 'invalid') read.refresh();
  };

  const shared = { ctx, data, draft, tried };
  // The checks run at each render, but their messages wait for the first attempt to send.
  const shown = (name: (typeof problems)[number], key: TextKey) => (tried && problems.includes(name) ? t(key) : null);
  const action = {
    label: t('design.boost_send'),
    note: requestBudgetLine(ctx, data, draft),
    busy,
    onPress: () => void submit(),
  };
  return (
    <FormPage
      top={top}
      onBack={nav.back}
      action={action}
      banner={notice ?? shown('over_budget', 'design.boost_err_over_budget')}
    >
      <NamedChips
        ctx={ctx}
        label={t('design.brand')}
        choices={data.brands}
        value={boostBrandId(draft, data)}
        error={shown('brand', 'design.boost_err_brand')}
        onChange={(brandId) => {
          // Choosing a brand also unselects posts and a campaign that belong to another one, so
          // the draft cannot mix brands.
          setDraft(setBoostBrand(draft, data, brandId));
          uploaded.clear(); // an upload belongs to its brand
        }}
      />
      <Segmented
        onSelect={(target) => change({ target })}
        segments={TARGETS.map((value) => ({
          value,
          label: t(`design.boost_target_${value}`),
          selected: value === draft.target,
        }))}
      />
      {draft.target === 'campaign' ? (
        <CampaignCard {...shared} onChange={change} />
      ) : (
        <>
          {draft.items.map((item, at) => (
            <PostCard
              key={item.key}
              {...shared}
              item={item}
              serverLine={itemRefusal(ctx, refused, at)}
              onChange={(part) =>
                changeCards((items) => items.map((each) => (each.key === item.key ? { ...each, ...part } : each)))
              }
              onRemove={
                draft.items.length > 1
                  ? () => changeCards((items) => items.filter(({ key }) => key !== item.key))
                  : null
              }
            />
          ))}
          {draft.items.length < BOOST_CARDS_MAX && (
            <GhostButton
              icon="plus"
              label={t('design.boost_add_card')}
              onPress={() => changeCards((items) => [...items, emptyItem(cryptoUuid())])}
            />
          )}
          <DurationFields {...shared} onChange={change} />
        </>
      )}
      <TextField
        optional
        label={t('design.campaign_notes')}
        value={draft.note}
        max={BOOST_NOTE_MAX}
        error={shown('note', 'design.boost_err_note')}
        onChange={(note) => change({ note })}
      />
    </FormPage>
  );
}
