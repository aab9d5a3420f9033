/*
 * Lets the user name an invoice's client through a sheet, either by choosing a search result or by
 * using the typed words as they are. InvoiceClientField owns whether the sheet is open; Search
 * owns the words, waits for typing to settle, reads matching clients and turns the answer into
 * rows, a note or a loading state. Both ways of choosing end in onPick, which passes the client on
 * and closes the sheet.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { salesPaths } from '@/features/sales/apiPaths';
import { useSalesContext } from '@/features/sales/useSalesContext';
import { useSalesRead } from '@/features/sales/useSalesRead';
import { GhostButton } from '@/ui/button/GhostButton';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { PlaceholderBars } from '@/ui/status/PlaceholderBars';

import type { InvoiceDraft } from '../data/invoice';
import { CLIENT_SEARCH_DEBOUNCE_MS, clientListVM, searchText } from '../data/invoiceClients';
import { ClientSearch } from './ClientSearch';
import { PickField } from './PickField';

/**
 * The three fields travel together, so a new name can't be stored beside the ids of an earlier
 * client.
 */
type Client = Pick<InvoiceDraft, 'clientName' | 'crmClientId' | 'pharmacyId'>;

interface Props {
  ctx: ViewContext;
  name: string;
  invalid: boolean;
  onChange: (client: Client) => void;
}

/** Whom the invoice is for: found by name, or only named, as when there is no signal. */
export function InvoiceClientField({ ctx, name, invalid, onChange }: Props) {
  const { t } = ctx;
  const [open, setOpen] = useState(false);
  const label = t('services.rd_client');
  return (
    <View>
      <PickField
        icon="person"
        label={label}
        display={name ? isolate(name) : null}
        placeholder={t('services.claim_choose_client')}
        invalid={invalid}
        onPress={() => setOpen(true)}
      />
      <PulseSheet visible={open} accessibilityLabel={label} onClose={() => setOpen(false)} scroll persistTaps>
        <Search
          ctx={ctx}
          title={label}
          onPick={(clientName, crmClientId) => {
            // the ids of an earlier choice would send it to another pharmacy
            onChange({ clientName, crmClientId, pharmacyId: null });
            // Closing comes with the choice, so the sheet needs no separate confirmation.
            setOpen(false);
          }}
        />
      </PulseSheet>
    </View>
  );
}

interface SearchProps extends Pick<Props, 'ctx'> {
  title: string;
  /**
   * The id is null when the typed words are used instead of a result.
   */
  onPick: (name: string, clientId: string | null) => void;
}

function Search({ ctx: { t, lang }, title, onPick }: SearchProps) {
  const [words, setWords] = useState('');
  // The raw words feed the text field at once; only this debounced value drives the search, so a
  // request isn't built for every keystroke.
  const settled = searchText(useDebouncedValue(words, CLIENT_SEARCH_DEBOUNCE_MS));
  const isServed = useSalesContext().served['outside_invoice_clients.view'];
  // Without the permission, or while searchText gives null, there is no path to read.
  const path = isServed && settled !== null ? salesPaths.outsideInvoiceClients(settled) : null;
  const { status, body, dimmed, refresh } = useSalesRead(path, { cache: false, optional: true });
  // An unserved search is reported as hidden whatever status the read gives. Retry is withheld
  // then too, but the button for the typed name remains.
  const list = clientListVM({ settled, status: isServed ? status : 'hidden', body, dimmed, lang });
  const note = { error: 'services.claim_clients_unavailable', empty: 'services.claim_no_client' } as const;
  // Only blank input hides the button: "  ABC " is offered and passed on as "ABC", while three
  // spaces give an empty string. The isolated form is for display and never reaches onPick.
  const typed = words.trim();
  return (
    <ClientSearch
      t={t}
      title={title}
      words={words}
      onWords={setWords}
      note={list.kind === 'error' || list.kind === 'empty' ? t(note[list.kind]) : null}
      onRetry={list.kind === 'error' && isServed ? refresh : null}
      rows={
        list.kind === 'rows'
          ? list.rows.map(({ id, name, province, onVendaro }) => ({
              id,
              name,
              meta: joined(province && isolate(province), onVendaro && t('osi.on_vendaro')),
            }))
          : []
      }
      onPick={({ id, name }) => onPick(name, id)}
    >
      {list.kind === 'loading' && <PlaceholderBars />}
      {typed ? (
        <GhostButton label={t('osi.use_name', { name: isolate(typed) })} onPress={() => onPick(typed, null)} />
      ) : null}
    </ClientSearch>
  );
}
