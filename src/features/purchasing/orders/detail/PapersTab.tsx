/*
 * Shows the papers an order needs, in groups, each as present, missing or due later. Pressing
 * upload on a missing paper stores it in the tab, and that opens the one sheet shared by all rows.
 * On submit the file is sent for the order under the type of the stored paper.
 */
import { useState } from 'react';

import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { serverText } from '@/core/format/viewContext';
import { tokens } from '@/ui/theme/tokens';

import type { PoPaper, PoPapers } from '../../data/file';
import { poWrites } from '../../data/poWrites';
import { AddFileSheet } from '../../files/AddFileSheet';
import { OpenFile } from '../../files/FileRowView';
import { Chip } from '../../kit/Chip';
import { ListLine } from '../../kit/ListLine';
import { Mark } from '../../kit/Mark';
import { Meta } from '../../kit/PoText';
import { QuietLine, Section } from '../../kit/Section';
import { usePoCtx } from '../../kit/usePoCtx';
import { dateText } from '../../model/dayMath';
import { openableUrl, paperLabel } from '../../model/files';
import { isolated, pickName } from '../../model/names';

const { successInk, dangerInk, tertiary } = tokens.textColors;
/**
 * One mark for each paper state. The keys must match those of `actions` in PaperRow, since both
 * are looked up by paper.state.
 */
const MARKS = {
  have: { text: '✓', fill: successInk },
  missing: { text: '!', fill: dangerInk },
  later: { text: '—', fill: tokens.surfaces.sunken, ink: tertiary },
};

/**
 * Only the first document of a paper is shown: its uploader, date and link. A paper without
 * documents leaves `first` undefined, hence the guards below.
 */
function PaperRow({ paper, onUpload }: { paper: PoPaper; onUpload: () => void }) {
  const ctx = usePoCtx();
  const { t, lang } = ctx;
  const {
    state,
    documents: [first],
  } = paper;
  const label = paperLabel(paper, lang);
  const uploader = first && pickName(first.uploaded_by ?? first.uploaded_by_name, first.uploaded_by_name_ar, lang);
  // All three elements are built for each row and one is used, so the 'have' entry has to bear a
  // missing document even when the state is another.
  const actions = {
    have: <OpenFile url={openableUrl(first?.url)} title={label} />,
    missing: <Chip label={t('po.upload')} accessibilityLabel={`${t('po.upload')}: ${label}`} onPress={onUpload} />,
    later: <Meta ink="tertiary">{t('po.later')}</Meta>,
  };
  // A paper that is present names who uploaded it and when; otherwise the line says who is to
  // provide it, in red if it is missing now.
  return (
    <ListLine
      leading={<Mark round size={24} scale={0.5} {...MARKS[state]} />}
      title={isolateText(label)}
      sub={
        state === 'have'
          ? joined(isolated(uploader), dateText(first?.uploaded_at, lang))
          : serverText(ctx, `po.who_${paper.who}`)
      }
      subInk={state === 'missing' ? 'dangerInk' : 'secondary'}
      trailing={actions[state]}
    />
  );
}

export function PapersTab({ papers, poId, where }: { papers: PoPapers | null; poId: string; where: string }) {
  const { t, lang } = usePoCtx();
  // The paper being uploaded, or null while the sheet is closed. It is at once the visibility of
  // the sheet, part of its heading and the type sent with the upload, so clearing it closes the
  // sheet.
  const [adding, add] = useState<PoPaper | null>(null);
  // Null papers mean the read failed, while an empty list of groups means the order needs none;
  // each has its own text.
  if (!papers?.groups.length) return <QuietLine text={t(papers ? 'po.no_papers' : 'po.couldnt_load')} />;
  return (
    <>
      {papers.groups.map(({ key, papers: own }) => (
        <Section key={key} title={t(`po.pg_${key}`)}>
          {own.map((paper) => (
            <PaperRow key={paper.type} paper={paper} onUpload={() => add(paper)} />
          ))}
        </Section>
      ))}
      <AddFileSheet
        visible={adding !== null}
        onClose={() => add(null)}
        where={joined(adding && paperLabel(adding, lang), where) ?? ''}
        fixedType="other"
        onSubmit={async ({ file }, send) =>
          adding && send(poWrites.upload({ entityType: 'po', entityId: poId }, file, adding.type))
        }
      />
    </>
  );
}
