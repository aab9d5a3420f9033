/*
 * Draws the contents of a client search: title, search box, an optional note and retry link, and
 * the rows found. It neither searches nor keeps state; the caller owns the words, runs the query
 * and passes the outcome back in. A press returns the whole client, so the caller can use the name
 * as well as the id.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { LinkButton } from '@/ui/button/LinkButton';
import { SearchBox } from '@/ui/form/SearchBox';
import { PressRow } from '@/ui/list/PressRow';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

export interface FoundClient {
  /**
   * Also the React key of the row, so it must not occur twice in one result.
   */
  readonly id: string;
  /**
   * Plain text: the row isolates it for display, and other users of the name have to do so
   * themselves.
   */
  readonly name: string;
  /**
   * Shown as it comes, so the caller isolates it where needed. Null or empty leaves out the second
   * line.
   */
  readonly meta: string | null;
  /** Something is wrong with the account. */
  readonly hasWarning?: boolean;
}

interface Props extends Pick<ViewContext, 't'> {
  title: string;
  words: string;
  onWords: (words: string) => void;
  /** Why there are no rows. */
  note: string | null;
  /**
   * Null hides the link. It does not depend on the note, so a caller can explain a problem without
   * offering a retry.
   */
  onRetry: (() => void) | null;
  rows: readonly FoundClient[];
  onPick: (client: FoundClient) => void;
  /** Below the rows. */
  children?: ReactNode;
}

/** The inside of a sheet in which a client is found by name. */
export function ClientSearch({ t, title, words, onWords, note, onRetry, rows, onPick, children }: Props) {
  return (
    <SheetBody>
      <Text variant="sheetTitle" accessibilityRole="header" style={styles.ink}>
        {title}
      </Text>
      <SearchBox value={words} onChange={onWords} placeholder={t('services.claim_search_client')} />
      {note ? (
        <Text variant="meta" style={styles.quiet}>
          {note}
        </Text>
      ) : null}
      {onRetry && <LinkButton label={t('today.try_again')} onPress={onRetry} />}
      <View>
        {rows.map((client, at) => (
          <ClientRow key={client.id} client={client} isFirst={at === 0} onPress={() => onPick(client)} />
        ))}
      </View>
      {children}
    </SheetBody>
  );
}

/**
 * The first row has no line above it, so three rows get two lines between them and none at the
 * top.
 */
function ClientRow({ client, isFirst, onPress }: { client: FoundClient; isFirst: boolean; onPress: () => void }) {
  // The flag is optional; a client without it counts as having no warning.
  const { name, meta, hasWarning = false } = client;
  return (
    <PressRow accessibilityLabel={joinA11y(name, meta)} onPress={onPress} style={isFirst ? styles.row : styles.next}>
      <View style={styles.words}>
        <Text variant="body" weight="semibold" numberOfLines={2} style={styles.ink}>
          {isolate(name)}
        </Text>
        {meta ? (
          <Text variant="caption" style={styles.quiet}>
            {meta}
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
    </PressRow>
  );
}

const { primary, secondary } = tokens.textColors;
const { warning } = tokens.status;
/**
 * Kept outside the style sheet so that both kinds of row build on the same height and padding.
 */
const row = { minHeight: 56, paddingVertical: 8 } as const;
/**
 * The badge radius is half its side, 12 of 24, which makes it a circle.
 */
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
