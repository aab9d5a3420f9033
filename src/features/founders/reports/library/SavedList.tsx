/*
 * Lists the saved reports, opens one with the filters and period it was saved with, and deletes
 * one after a question. A press on delete only notes the report and shows the sheet; the removal
 * starts when the sheet is confirmed. SavedList holds one removal and one sheet for all rows, and
 * hides the rows that the removal counts as gone.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { isolateRuns } from '@/core/format/bidi';
import { withQuery } from '@/core/net/paths';
import { Press } from '@/ui/button/Press';
import { ConfirmSheet } from '@/ui/sheet/ConfirmSheet';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { FoundersList } from '../../kit/FoundersList';
import { IconTile } from '../../kit/IconTile';
import { Quiet } from '../../kit/Quiet';
import { RowNotice } from '../../kit/RowNotice';
import { REPORT_ICON, reportRoute } from '../../report-wire/reportKeys';
import { routeParams } from '../../report-wire/reportPaths';
import { savedMeta } from '../saved/savedCopy';
import { type SavedReport, useDeleteSaved } from '../saved/savedReport';
import { SmallButton } from './SmallButton';

/** The reports that founders come back to. */
export function SavedList({ saved }: { saved: readonly SavedReport[] }) {
  const { t } = useBoardCopy();
  const removal = useDeleteSaved();
  // Stays set after the sheet closes, so the title does not lose the name while the sheet is still
  // going away. That is why being open has a state of its own.
  const [asked, setAsked] = useState<SavedReport | null>(null);
  const [isAsking, setAsking] = useState(false);
  // The empty text and the notice go by this list and not by saved, so deleting the last report
  // shows the empty text even while saved still holds it.
  const shown = saved.filter(({ id }) => !removal.gone.has(id));
  return (
    <>
      {shown.length === 0 && <Quiet text={t('founders.no_saved')} />}
      {shown.length > 0 && (
        <FoundersList>
          {shown.map((report) => (
            <SavedRow
              key={report.id}
              report={report}
              onDelete={() => {
                // Both are set in one press, so the sheet opens with the name of this report and
                // not of the one asked about before.
                setAsked(report);
                setAsking(true);
              }}
            />
          ))}
        </FoundersList>
      )}
      <RowNotice of={removal} rows={shown} />
      <ConfirmSheet
        visible={isAsking}
        title={t('founders.delete_saved', { name: asked?.name ?? '' })}
        body={t('founders.delete_saved_body')}
        confirm={t('founders.delete')}
        cancel={t('founders.keep')}
        onConfirm={() => {
          // The sheet closes at once and does not wait for the removal; RowNotice is given the
          // removal and can tell how it went.
          setAsking(false);
          // The check is needed for the type, as asked is null until the first question. Closing
          // the sheet in any other way leaves the report alone.
          if (asked) void removal.run(asked.id);
        }}
        onClose={() => setAsking(false)}
      />
    </>
  );
}

/**
 * Opening and deleting are two press areas side by side, not one inside the other, so a press on
 * delete does not open the report as well.
 */
function SavedRow({ report, onDelete }: { report: SavedReport; onDelete: () => void }) {
  const { t, r, lang } = useBoardCopy();
  const { open } = useNav();
  // The key picks the icon and the route, and together with filters and period it makes the query
  // of the address that is opened.
  const { key, name, filters, period } = report;
  // Rendered once, for both the caption and the spoken label, so the two cannot differ.
  const meta = r(savedMeta(report, lang));
  return (
    <View style={styles.row}>
      <Press
        accessibilityLabel={joinA11y(name, meta)}
        dim={0.8}
        onPress={() => open(withQuery(reportRoute(key), routeParams(key, filters, period)))}
        style={styles.open}
      >
        <IconTile icon={REPORT_ICON[key]} tone="stone" />
        <View style={styles.words}>
          <Text variant="label" style={styles.name}>
            {isolateRuns(name, lang)}
          </Text>
          <Text variant="caption" weight="regular" style={styles.meta}>
            {meta}
          </Text>
        </View>
      </Press>
      <SmallButton
        label={t('founders.delete')}
        a11y={t('founders.delete_saved', { name })}
        tone="bad"
        onPress={onDelete}
      />
    </View>
  );
}

/**
 * Read by the styles below while the module loads, so it has to come first.
 */
const { textColors } = tokens;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingEnd: 14 },
  open: {
    flex: 1,
    minWidth: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 11,
    minHeight: 54,
    paddingVertical: 10,
    paddingStart: 14,
  },
  words: { flex: 1, minWidth: 0, gap: 1 },
  name: { fontSize: 13.5, color: textColors.primary },
  meta: { color: textColors.secondary },
});
