import { useRouter } from 'expo-router';
import { type ComponentType, Fragment, type PropsWithChildren, useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { currentLanguage, type TextKey } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';
import { startViewAs } from '@/core/session/view-as/viewAsFlow';
import {
  listViewAsPeople,
  viewAsJobTitle,
  viewAsName,
  type ViewAsPerson,
  ViewAsStartFailed,
} from '@/core/session/view-as/viewAsPeople';
import { useIsOnline } from '@/core/sync/syncStore';
import { TabPage } from '@/ui/dock/TabPage';
import { SearchBox } from '@/ui/form/SearchBox';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';
import { Card } from '@/ui/list/Card';
import { Divider } from '@/ui/list/Divider';
import { Row } from '@/ui/list/Row';
import { TitleBar } from '@/ui/page/TitleBar';
import { StatusBanner } from '@/ui/status/StatusBanner';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useBusy } from '../parts/useBusy';

function errorKey(error: unknown): TextKey {
  const reason = error instanceof ViewAsStartFailed ? error.reason : null;
  return reason === 'forbidden' || reason === 'offline' ? `view_as.error_${reason}` : 'view_as.error';
}

interface Answer {
  readonly query: string;
  readonly people: readonly ViewAsPerson[];
  /** The key of a text. */
  readonly error?: TextKey;
}

/** The answer to the newest query, or until it comes the one before. It is asked again when the network returns. */
function useAnswer(query: string): Answer | null {
  const isOnline = useIsOnline();
  const [answer, setAnswer] = useState<Answer | null>(null);
  useEffect(() => {
    let isNewest = true;
    void listViewAsPeople(query)
      .then((people): Answer => ({ query, people }))
      .catch((error: unknown): Answer => ({
        query,
        people: [],
        error: isOnline ? errorKey(error) : 'view_as.error_offline',
      }))
      .then((found) => isNewest && setAnswer(found));
    return () => {
      isNewest = false;
    };
  }, [query, isOnline]);
  return answer?.error && answer.query !== query ? null : answer;
}

/** An owner chooses at whose app to look. `Scroll` is what the list scrolls in. */
export function ViewAsScreen({ Scroll }: { Scroll: ComponentType<PropsWithChildren> }) {
  const t = useT();
  const router = useRouter();
  const [text, setText] = useState('');
  const query = useDebouncedValue(text, 250);
  const answer = useAnswer(query);
  const [openingId, setOpeningId] = useState<string | null>(null);
  const [failed, setFailed] = useState<{ answer: Answer | null; error: TextKey } | null>(null);
  const { run } = useBusy();

  async function open(person: ViewAsPerson) {
    setOpeningId(person.id);
    setFailed(null);
    try {
      await startViewAs(person);
    } catch (failure) {
      setFailed({ answer, error: errorKey(failure) });
    } finally {
      setOpeningId(null);
    }
  }

  // a new query clears what went wrong before
  const error = answer?.query === query && (answer.error ?? (failed?.answer === answer && failed.error));
  return (
    <TabPage>
      <View style={styles.head}>
        <TitleBar title={t('view_as.title')} onBack={() => router.back()} backLabel={t('common.back')} />
        <Text variant="meta" style={styles.quiet}>
          {t('view_as.entry_meta')}
        </Text>
        <SearchBox value={text} onChange={setText} placeholder={t('view_as.search')} clearLabel={t('view_as.clear')} />
        {error && <StatusBanner variant="attention" text={t(error)} />}
      </View>
      <Scroll>
        <People answer={answer} openingId={openingId} onOpen={(person) => void run(() => open(person))} />
      </Scroll>
    </TabPage>
  );
}

interface PeopleProps {
  answer: Answer | null;
  openingId: string | null;
  onOpen: (person: ViewAsPerson) => void;
}

function People({ answer, openingId, onOpen }: PeopleProps) {
  const t = useT();
  const spinner = <ActivityIndicator color={tokens.surfaces.trust} />;
  if (!answer) return <View style={styles.wait}>{spinner}</View>;
  const { people, error } = answer;
  if (people.length === 0) {
    return error ? null : (
      <Text variant="body" style={[styles.quiet, styles.empty]}>
        {t('view_as.empty')}
      </Text>
    );
  }
  const language = currentLanguage();
  return (
    <Card>
      {people.map((person, at) => {
        const meta = [viewAsJobTitle(person, language), person.employee_code].filter(Boolean).join(' · ');
        const isOpening = person.id === openingId;
        return (
          <Fragment key={person.id}>
            {at > 0 && <Divider />}
            <Row
              tile="amber"
              icon="eye"
              title={viewAsName(person, language)}
              meta={isOpening ? t('view_as.opening') : meta}
              end={isOpening && spinner}
              target={person.id}
              onOpen={() => onOpen(person)}
            />
          </Fragment>
        );
      })}
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { paddingHorizontal: 16, paddingBottom: 4, gap: 12 },
  quiet: { color: tokens.textColors.secondary },
  empty: { marginTop: 24, textAlign: 'center' },
  wait: { marginTop: 32 },
});
