import { View } from 'react-native';

import { isRtl } from '@/core/format/direction';

import { counted } from '../copy/amounts';
import { joinCopy } from '../copy/copy';
import { useBoardCopy } from '../copy/useBoardCopy';
import { FoundersList } from '../kit/FoundersList';
import { FoundersSection } from '../kit/FoundersSection';
import { IconTile } from '../kit/IconTile';
import { Pill } from '../kit/Pill';
import { Quiet } from '../kit/Quiet';
import { Row } from '../kit/Row';
import type { FoundersAlertDetail } from './alert';
import { costCopy, emptySpell, evidenceItems } from './evidence';
import { Chart } from './EvidenceChart';
import { EvidenceTable } from './EvidenceTable';
import { moveCopy } from './moves';

const MOST_ITEMS = 10;

/** What an alert rests on. A part that has nothing to say is not there. */
export function Evidence({ alert }: { alert: FoundersAlertDetail }) {
  const { t, r, lang } = useBoardCopy();
  const { kind, evidence } = alert;
  const [empty, cost] = [emptySpell(evidence, lang, isRtl()), costCopy(evidence, lang)];
  const items = evidenceItems(kind, evidence, lang);
  const moves = evidence.moves.flatMap((move) => moveCopy(move, lang) ?? []);
  const more = items.length - MOST_ITEMS;
  return (
    <>
      <Chart a={alert} />
      <EvidenceTable a={alert} />
      {(empty || cost) && (
        <View style={{ marginTop: 12 }}>
          <FoundersList>
            {empty && <Row title={t('founders.empty_spell')} sub={r(joinCopy([empty.days, empty.range]))} />}
            {cost && <Row title={t('founders.cost_label')} sub={r(cost)} />}
          </FoundersList>
        </View>
      )}
      {items.length > 0 && (
        <>
          <FoundersSection title={t('founders.alert_items')} />
          <FoundersList>
            {items.slice(0, MOST_ITEMS).map(({ title, value, sub }, at) => (
              // two items may have the same name
              // eslint-disable-next-line react/no-array-index-key
              <Row key={at} title={r(title)} sub={r(sub)} end={value && <Pill label={r(value)} tone="stone" />} />
            ))}
          </FoundersList>
          {more > 0 && <Quiet text={r(counted(lang, 'more_items', more))} />}
        </>
      )}
      {moves.length > 0 && (
        <>
          <FoundersSection title={t('founders.moves')} />
          <FoundersList>
            {moves.map(({ icon, title, sub }) => (
              <Row key={r(title)} lead={<IconTile icon={icon} tone="stone" />} title={r(title)} sub={r(sub)} />
            ))}
          </FoundersList>
        </>
      )}
    </>
  );
}
