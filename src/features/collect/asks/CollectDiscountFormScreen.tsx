/*
 * Loads the clients who can get a discount and shows a form that requests one on a payment. The
 * inputs stay as typed text in one state object, and each render parses that text again into the
 * numbers used by the preview, the field marks and the write. Sending checks the client, then the
 * amount, then the percentages, and stops at the first refusal, whose text appears in the footer.
 * After a successful write the new request's page takes the form's place, or the list of discounts
 * when the answer yields no id.
 */
import { useState } from 'react';

import { searchIncludes } from '@/core/format/search';
import { readWhole } from '@/core/format/typed';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { fmt } from '@/ui/looks/collect/collectText';
import { InFooter } from '@/ui/looks/collect/InFooter';
import { KV } from '@/ui/looks/collect/KV';
import { OptionSheet } from '@/ui/sheet/OptionSheet';

import { parsePercent, percentInput } from '../data/amounts';
import { collectWrites, createdId, noteOf } from '../data/collectWrites';
import { discountValue, leftAfter } from '../data/discount';
import { type DiscountClient, useDiscountClients } from '../data/requestReads';
import { MoneyField, NoteField, PercentField } from '../kit/fields';
import { Column, Fields } from '../kit/layout';
import { Page } from '../kit/Page';
import { useCollect } from '../kit/useCollect';
import { useCollectWrite } from '../kit/useCollectWrite';
import { COLLECT_DISCOUNTS_PATH, collectDiscountPath } from '../links';

/**
 * The cap applies after the search filter. With 100 matches the sheet gets the first 40, and the
 * rest are reached by typing a narrower search.
 */
const MAX_CHOICES = 40;

export function CollectDiscountFormScreen() {
  const { t } = useCollect();
  return (
    <Page title={t('collect.disc_new_title')} back="/requests/hr" query={useDiscountClients('')}>
      {({ clients }) => <DiscountForm clients={clients} />}
    </Page>
  );
}

/**
 * The preview needs a non-zero amount and a non-zero wanted percentage, and its second row also
 * needs a known debt. It is worked out from the same parsed values that `onSend` checks, but it
 * can appear before those checks would pass, for example while no client is chosen.
 */
function DiscountForm({ clients }: { clients: readonly DiscountClient[] }) {
  const { t, nav } = useCollect();
  const write = useCollectWrite();
  const [typed, setTyped] = useState({ acc: '', search: '', paying: '', current: '', wanted: '', note: '' });
  const [isChoosing, setChoosing] = useState(false);
  // Merges into the latest state through the updater form, so two changes made before a render do
  // not overwrite each other.
  const set = (change: Partial<typeof typed>) => setTyped((all) => ({ ...all, ...change }));
  // Looked up from the account on each render, so it is undefined until a choice is made, and
  // again if the account is no longer among `clients`. `onSend` refuses in both cases.
  const client = clients.find(({ cust_acc }) => cust_acc === typed.acc);
  const owed = client?.open_iqd ?? null;
  const [paying, current_pct, wanted_pct] = [
    readWhole(typed.paying),
    parsePercent(typed.current),
    parsePercent(typed.wanted),
  ];

  async function onSend(): Promise<void> {
    if (!client) return write.refuse(t('collect.disc_err_client'));
    // An unreadable amount and 0 both fail the first test. An unknown debt is replaced by the
    // amount itself, which can never exceed itself, so there is then no upper limit. With 50,000
    // owed, paying 50,000 passes and 60,000 is refused.
    if (!paying || paying > (owed ?? paying)) return write.refuse(t('collect.err_amount'));
    // The wanted percentage must be strictly higher: from 5 to 5 is refused, from 5 to 7 passes.
    // The tests are against null, so a current percentage of 0 is accepted. One message serves
    // both fields, and the form marks the current one when it is unreadable and the wanted one
    // otherwise.
    if (current_pct === null || wanted_pct === null || wanted_pct <= current_pct)
      return write.refuse(t('collect.disc_err_pct'));
    const { cust_acc } = client;
    const wanted = { cust_acc, paying, current_pct, wanted_pct, note: noteOf(typed.note) };
    const end = await write.send(collectWrites.discount(wanted));
    // On any other outcome the form stays open with what was typed.
    if (end?.kind !== 'done') return;
    const id = createdId(end.answer, 'discount');
    nav.replace(id ? collectDiscountPath(id) : COLLECT_DISCOUNTS_PATH);
  }
  // Stores the account alone, so the client's name and debt follow from the lookup above. The
  // search text is kept for the next opening.
  function choose(acc: string): void {
    set({ acc });
    setChoosing(false);
  }
  const options = clients
    .filter(({ name, cust_acc }) => searchIncludes(`${name} ${cust_acc}`, typed.search))
    .slice(0, MAX_CHOICES)
    .map(({ cust_acc, name }) => ({
      key: cust_acc,
      label: name || cust_acc,
      count: null,
      selected: cust_acc === typed.acc,
    }));

  return (
    <Fields>
      <GhostButton icon="store" label={client?.name ?? t('collect.disc_choose')} onPress={() => setChoosing(true)} />
      {owed !== null && <KV k={t('collect.open_amount')} v={fmt(owed)} strong />}
      <MoneyField
        label={t('collect.disc_paying')}
        value={typed.paying}
        onChange={(text) => set({ paying: text })}
        invalid={write.notice === t('collect.err_amount')}
      />
      <PercentField
        label={t('collect.disc_current')}
        value={typed.current}
        onChange={(text) => set({ current: percentInput(text) })}
        invalid={write.notice === t('collect.disc_err_pct') && current_pct === null}
      />
      <PercentField
        label={t('collect.disc_wanted')}
        value={typed.wanted}
        onChange={(text) => set({ wanted: percentInput(text) })}
        invalid={write.notice === t('collect.disc_err_pct') && current_pct !== null}
      />
      {paying && wanted_pct ? (
        <CardRow>
          <KV k={t('collect.money_discount')} v={fmt(discountValue(paying, wanted_pct))} strong />
          {owed !== null && <KV k={t('collect.disc_left')} v={fmt(leftAfter(owed, paying, wanted_pct))} />}
        </CardRow>
      ) : null}
      <NoteField max={300} label={t('collect.note')} value={typed.note} onChange={(note) => set({ note })} />
      <InFooter>
        <Column>
          {write.notice && <ErrorLine text={write.notice} />}
          <PulseCta label={t('collect.send_request')} busy={write.busy} onPress={() => void onSend()} />
        </Column>
      </InFooter>
      <OptionSheet
        visible={isChoosing}
        title={t('collect.disc_choose')}
        options={options}
        onChoose={choose}
        onClose={() => setChoosing(false)}
        search={{
          value: typed.search,
          // The search text shares `typed` with the fields, so a keystroke renders the form again
          // and refilters `options`.
          onChange: (search) => set({ search }),
          placeholder: t('collect.search_placeholder'),
        }}
      />
    </Fields>
  );
}
