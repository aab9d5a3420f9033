import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { useIsOnline } from '@/core/sync/syncStore';
import { LinkButton } from '@/ui/button/LinkButton';
import { SearchBox } from '@/ui/form/SearchBox';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { fieldRings, pickRing } from '@/ui/theme/innerRing';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import { type PickedClient, useClientPick } from '../data/clientPick';

interface Props {
  ctx: ViewContext;
  /** Whether the claim names a client already. */
  chosen: boolean;
  invalid: boolean;
  onPick: (client: PickedClient) => void;
}

/** The client who got a gift, searched among those of the representatives. */
export function ClaimClientField({ ctx: { t }, chosen, invalid, onPick }: Props) {
  const { flat } = useFinish();
  const [open, setOpen] = useState(false);
  const [name, setName] = useState<string | null>(null);
  // a claim that came back knows its client by the id alone
  const display = chosen ? (name ?? t('services.claim_client_chosen')) : t('services.claim_choose_client');
  const label = t('services.claim_client');
  return (
    <View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={joinA11y(label, display)}
        onPress={() => setOpen(true)}
        style={[styles.field, pickRing(RINGS, flat, invalid)]}
      >
        <LeaveIcon name="person" size={18} color={secondary} />
        <Text variant="body" weight="semibold" numberOfLines={1} style={chosen ? styles.ink : styles.quiet}>
          {display}
        </Text>
      </Pressable>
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

const RINGS = fieldRings({ x: 14, y: 10 });
const { primary, secondary } = tokens.textColors;
const { warning } = tokens.status;
const row = { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 56, paddingVertical: 8 } as const;
const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 52,
    borderRadius: 16,
    backgroundColor: tokens.surfaces.card,
  },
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
