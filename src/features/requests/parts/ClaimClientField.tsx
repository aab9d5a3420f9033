import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { useIsOnline } from '@/core/sync/syncStore';
import { LinkButton } from '@/ui/button/LinkButton';
import { SearchBox } from '@/ui/form/SearchBox';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import { type PickedClient, useClientPick } from '../data/clientPick';
import { PickField } from './PickField';

interface Props {
  ctx: ViewContext;
  /** Whether the claim names a client already. */
  chosen: boolean;
  invalid: boolean;
  onPick: (client: PickedClient) => void;
}

/** The client who got a gift, searched among those of the representatives. */
export function ClaimClientField({ ctx: { t }, chosen, invalid, onPick }: Props) {
  const [open, setOpen] = useState(false);
  // a claim that came back knows its client by the id alone
  const [name, setName] = useState<string | null>(null);
  const label = t('services.claim_client');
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
        <ClientSearch
          title={label}
          t={t}
          onPick={(client) => {
            setName(isolate(client.name));
            onPick(client);
            setOpen(false);
          }}
        />
      </PulseSheet>
    </View>
  );
}

interface SearchProps extends Pick<Props, 'onPick'>, Pick<ViewContext, 't'> {
  title: string;
}

function ClientSearch({ title, t, onPick }: SearchProps) {
  const [words, setWords] = useState('');
  const isOnline = useIsOnline();
  const settled = useDebouncedValue(words).trim();
  // asks by itself when the line is back
  const { data: clients, isError, refetch } = useClientPick(isOnline ? settled : null);
  const note =
    isError || !isOnline ? 'services.claim_clients_unavailable' : clients?.length === 0 && 'services.claim_no_client';
  return (
    <SheetBody>
      <Text variant="sheetTitle" accessibilityRole="header" style={styles.ink}>
        {title}
      </Text>
      <SearchBox value={words} onChange={setWords} placeholder={t('services.claim_search_client')} />
      {note ? (
        <Text variant="meta" style={styles.quiet}>
          {t(note)}
        </Text>
      ) : null}
      {isError && <LinkButton label={t('today.try_again')} onPress={() => void refetch()} />}
      <View>
        {clients?.map((client, at) => (
          <ClientRow key={client.client_id} client={client} isFirst={at === 0} onPress={() => onPick(client)} />
        ))}
      </View>
    </SheetBody>
  );
}

function ClientRow({ client, isFirst, onPress }: { client: PickedClient; isFirst: boolean; onPress: () => void }) {
  const { name, area, over_warning: hasWarning } = client;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={joinA11y(name, area)}
      onPress={onPress}
      style={isFirst ? firstRow : nextRow}
    >
      <View style={styles.words}>
        <Text variant="body" weight="semibold" numberOfLines={2} style={styles.ink}>
          {isolate(name)}
        </Text>
        {area ? (
          <Text variant="caption" style={styles.quiet}>
            {isolate(area)}
          </Text>
        ) : null}
      </View>
      {hasWarning && (
        <View style={styles.badge}>
          <Text variant="caption" weight="bold" style={styles.mark}>
            !
          </Text>
        </View>
      )}
    </Pressable>
  );
}

const { primary, secondary } = tokens.textColors;
const { warning } = tokens.status;
const row = { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 56, paddingVertical: 8 } as const;
const styles = StyleSheet.create({
  row,
  next: { ...row, borderTopWidth: 1, borderTopColor: tokens.line.hair },
  words: { flex: 1, gap: 2 },
  badge: {
    width: 24,
    height: 24,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: warning.fill,
  },
  mark: { color: warning.ink },
  ink: { flexShrink: 1, color: primary },
  quiet: { flexShrink: 1, color: secondary },
});
const firstRow = pressDim(0.7, styles.row);
const nextRow = pressDim(0.7, styles.next);
