/*
 * Lists requests under headings, leaving out sections without rows and showing one text when none
 * has any. How a row looks is up to the caller.
 */
import { Fragment, type ReactNode } from 'react';

import type { TextKey } from '@/core/lang/i18n';
import { SectionHead } from '@/ui/looks/collect/SectionHead';

import { Meta } from '../kit/captions';
import { Paged } from '../kit/Paged';
import { useCollect } from '../kit/useCollect';

interface Props<Request> {
  /** A heading may name the number of its rows as `n`. */
  sections: readonly (readonly [heading: TextKey, rows: readonly Request[]])[];
  empty: TextKey;
  children: (request: Request) => ReactNode;
}

export function RequestInbox<Request>({ sections, empty, children }: Props<Request>) {
  const { t } = useCollect();
  // Filtering first lets one check cover both no sections and empty ones.
  const filled = sections.filter(([, rows]) => rows.length > 0);
  if (filled.length === 0) return <Meta text={t(empty)} />;
  // The heading is also the React key, so two sections must not share one.
  return filled.map(([heading, rows]) => (
    <Fragment key={heading}>
      <SectionHead title={t(heading, { n: rows.length })} />
      <Paged items={rows}>{children}</Paged>
    </Fragment>
  ));
}
