/*
 * Lets the user choose a client for a claim through a field that opens a search sheet. The field
 * keeps the name for display and passes only the id to the parent. Inside the sheet, the typed
 * words are debounced, sent to the client query and turned into rows, a note or a retry link.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { useIsOnline } from '@/core/sync/syncStore';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';
import { PulseSheet } from '@/ui/sheet/PulseSheet';

import { useClientPick } from '../data/clientPick';
import { ClientSearch, type FoundClient } from './ClientSearch';
import { PickField } from './PickField';

interface Props {
  ctx: ViewContext;
  /** Whether the claim names a client already. */
  chosen: boolean;
  invalid: boolean;
  onPick: (clientId: string) => void;
}

/** The client who got a gift, searched among those of the representatives. */
export function ClaimClientField({ ctx: { t }, chosen, invalid, onPick }: Props) {
  const [open, setOpen] = useState(false);
  // a claim that came back knows its client by the id alone
  const [name, setName] = useState<string | null>(null);
  const label = t('services.claim_client');
  // The display has three cases: no client gives null and so the placeholder, a client picked here
  // gives its name, and a client known by id alone gives a general text.
  return (
    <View>
      <PickField
        icon="person"
        label={label}
        display={chosen ? (name ?? t('services.claim_client_chosen')) : null}
        placeholder={t('services.claim_choose_client')}
        invalid={invalid}
        onPress={() => setOpen(true)}
      />
      <PulseSheet visible={open} accessibilityLabel={label} onClose={() => setOpen(false)} scroll persistTaps>
        <Search
          title={label}
          t={t}
          onPick={(client) => {
            // Isolated here because the field shows it as it is; the rows carry the plain name.
            setName(isolate(client.name));
            onPick(client.id);
            setOpen(false);
          }}
        />
      </PulseSheet>
    </View>
  );
}

interface SearchProps extends Pick<ViewContext, 't'> {
  title: string;
  onPick: (client: FoundClient) => void;
}

function Search({ t, ...search }: SearchProps) {
  const [words, setWords] = useState('');
  const isOnline = useIsOnline();
  // Trimmed after the wait, so "anna" and "anna " ask for the same thing.
  const settled = useDebouncedValue(words).trim();
  // asks by itself when the line is back
  const { data: clients, isError, refetch } = useClientPick(isOnline ? settled : null);
  // A failed or offline query comes before the empty result, so old empty data is not read as "no
  // client". While no answer is there yet, clients is undefined and no note appears.
  const note =
    isError || !isOnline ? 'services.claim_clients_unavailable' : clients?.length === 0 && 'services.claim_no_client';
  // Stays undefined until there is data. A null area passes through as null, so its row has no
  // second line.
  const rows = clients?.map(({ client_id: id, name, area, over_warning: hasWarning }) => ({
    id,
    name,
    meta: area && isolate(area),
    hasWarning,
  }));
  return (
    <ClientSearch
      {...search}
      t={t}
      words={words}
      onWords={setWords}
      note={note ? t(note) : null}
      onRetry={isError ? () => void refetch() : null}
      rows={rows ?? []}
    />
  );
}
