/*
 * Lists the founders who have access, with a mark on the reader's own row. The answer goes from
 * `load` through `useScreenRead` into one of two looks: the list once there is data, else a card
 * that tells of loading, denial or failure. Only a failure other than denial offers to try again.
 */
import { ActivityIndicator, StyleSheet } from 'react-native';

import { realReadPorts } from '@/core/feature/readPorts';
import { useScreenRead } from '@/core/feature/useScreenRead';
import { isolateRuns, toLatinDigits } from '@/core/format/bidi';
import { initials } from '@/core/format/names';
import { useLanguage, useT } from '@/core/lang/useT';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { FOUNDERS_ME_API, parseFoundersMe } from '../data/me';
import { nameIn, wordsIn } from '../data/readers';
import { Avatar } from '../kit/Avatar';
import { Card } from '../kit/Card';
import { FoundersList } from '../kit/FoundersList';
import { Pill } from '../kit/Pill';
import { Row } from '../kit/Row';
import { WordButton } from '../kit/WordButton';

/** Read anew at every visit: who was let in or put out shows at once. */
const load = async () => parseFoundersMe(await realReadPorts.request('GET', FOUNDERS_ME_API));

/**
 * Digits become Latin and each run of white space one space before the direction marks go in: "
 * Sara   Ali " is isolated as "Sara Ali". A name of nothing but spaces ends as a dash.
 */
function formatName(name: string, lang: string): string {
  const plain = toLatinDigits(name).replaceAll(/\s+/g, ' ').trim();
  return plain ? isolateRuns(plain, lang) : '—';
}

/** Who can open the area. */
export function AccessList() {
  const t = useT();
  const lang = useLanguage();
  const { data, failure, reload } = useScreenRead(load, { onFocus: true });
  // Data is looked at before the failure, so when both are there the list wins.
  if (data) {
    return (
      <FoundersList>
        {data.founders.map((founder) => (
          <Row
            key={founder.employee_id}
            lead={<Avatar initials={initials(wordsIn(founder), lang)} />}
            title={formatName(nameIn(founder, lang), lang)}
            sub={founder.employee_id === data.employee_id ? t('founders.you') : null}
            end={<Pill label={t('founders.founder_pill')} tone="ok" />}
          />
        ))}
      </FoundersList>
    );
  }
  // A 404 is told as having no access, not as a fault, and so gets no retry button. While there is
  // no failure this is false and the spinner shows.
  const isDenied = failure?.status === 404;
  return (
    <Card style={styles.card}>
      {!failure && <ActivityIndicator color={tokens.textColors.secondary} />}
      <Text variant="meta" style={styles.text}>
        {t(failure ? (isDenied ? 'founders.access_denied' : 'founders.access_error') : 'founders.access_loading')}
      </Text>
      {failure && !isDenied && <WordButton label={t('founders.retry')} onPress={() => void reload()} />}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'flex-start', gap: 8 },
  text: { color: tokens.textColors.secondary },
});
