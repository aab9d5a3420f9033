/*
 * Shows the filter sheet and keeps the viewer's choices in a draft until they are applied. A tap
 * on a chip goes through filterPick and is merged into the draft; the new draft then changes both
 * the query for the options and the view model that marks the selected chips. The page's own
 * session changes only through onApply.
 */
import { useState } from 'react';

import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';

import { salesPaths } from '../../apiPaths';
import { Choices } from '../../bi/Choices';
import { Group } from '../../bi/Group';
import { SheetFoot } from '../../bi/SheetFoot';
import { SheetTitle } from '../../bi/SheetTitle';
import { clearFilters, summaryQuery, type VendaroSession } from '../../session/vendaroSession';
import { FiltersSchema } from '../../summary';
import type { SalesBase } from '../../useSalesBase';
import { useSalesData } from '../../useSalesRead';
import { filterPick, filterSheetVM, type SheetInput } from '../model/filterSheetVM';

interface Props extends Pick<SheetInput, 'session' | 'full' | 'quarter'> {
  base: SalesBase;
  onApply: (session: VendaroSession) => void;
  onClosed: () => void;
}

/** Mounted for one opening, so that its draft starts from the filters in force. */
export function FilterSheet({
  base: { ctx, current, brands, served },
  session,
  full,
  quarter,
  onApply,
  onClosed,
}: Props) {
  // The session is read once, at mounting. A later change of that prop does not reach the draft,
  // so each opening needs a fresh mount.
  const [draft, setDraft] = useState(session);
  // Hiding is kept apart from onClosed, which is handed to PulseSheet, so the parent need not
  // unmount the sheet at the moment it starts to close.
  const [visible, setVisible] = useState(true);
  // The query is built from the draft and not from the session in force, so the options and the
  // order count follow each tap.
  const query = summaryQuery(draft, draft.period ?? current, true, current, quarter);
  // The path is null on the short sheet or where the filters are not served; the sheet then works
  // with the brands, periods and statuses it already has.
  const read = useSalesData(full && served['sales.vendaro.filters'] ? salesPaths.filters(query) : null, FiltersSchema, {
    optional: true,
    cache: false,
  });
  // a count that belongs to the draft before is not offered
  const online = read.online && !read.dimmed;
  const vm = filterSheetVM(ctx, {
    session: draft,
    full,
    current,
    quarter,
    brands,
    brandFilter: true,
    options: read.data,
    online,
  });
  // Returns a handler rather than running at once. Resetting also goes through it, so clearing the
  // filters applies them and closes the sheet in one press, whereas closing it any other way
  // discards the draft.
  const apply = (next: VendaroSession) => () => {
    setVisible(false);
    onApply(next);
  };
  return (
    <PulseSheet
      scroll
      visible={visible}
      onClose={() => setVisible(false)}
      onClosed={onClosed}
      accessibilityLabel={vm.title}
      header={<SheetTitle title={vm.title} sub={vm.sub} />}
      footer={<SheetFoot apply={vm.cta} onApply={apply(draft)} reset={vm.clear} onReset={apply(clearFilters(draft))} />}
    >
      <SheetBody>
        {vm.groups.map(({ key, label, hint, chips }) => (
          <Group key={key} label={label} hint={hint}>
            <Choices
              single
              choices={chips.map(({ value, label: text, selected }) => ({ key: value, label: text, selected }))}
              onPress={(value) => setDraft({ ...draft, ...filterPick(key, value) })}
            />
          </Group>
        ))}
      </SheetBody>
    </PulseSheet>
  );
}
