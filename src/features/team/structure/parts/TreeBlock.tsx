/*
 * Draws one country tree as a block with up to three groups: the people under the root, those
 * without a manager, and those outside the tree. It owns the set of folded nodes and hands it,
 * with the query, to `rowsOf`, which turns each group into flat rows. Groups without rows are
 * dropped, and one line of text stands in when none is left.
 */
import { useCallback, useMemo, useState } from 'react';
import { View } from 'react-native';

import { toggled } from '@/core/feature/toggled';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';

import { Block } from '../../kit/Block';
import { Line } from '../../kit/Line';
import type { StructureTree } from '../model/buildTree';
import { rowsOf } from '../model/rowsOf';
import { TreeRow } from './TreeRow';

interface Props {
  ctx: ViewContext;
  tree: StructureTree;
  query: string;
  /** Left out where the tree is only read. */
  onOpen?: (id: string) => void;
}

export function TreeBlock({ ctx, tree, query, onOpen }: Props) {
  const { t } = ctx;
  // Holds the closed ids rather than the open ones, so everything starts unfolded and a person who
  // appears later does too.
  const [closed, setClosed] = useState<ReadonlySet<string>>(new Set());
  // The updater form needs no dependencies, so the function stays the same across renders. A new
  // one each time would defeat the memo on `TreeRow`. A new Set is made because React ignores a
  // state that is the same object.
  const onToggle = useCallback((id: string) => setClosed((ids) => new Set(toggled([...ids], id))), []);
  // The top group starts at depth 1 because its parent, the root, is the block's title and not a
  // row. The other two groups hang under nobody and start at 0.
  const groups = useMemo(
    () =>
      [
        { key: 'top', title: null, rows: rowsOf(ctx, tree.top, closed, query, 1) },
        {
          key: 'none',
          title: ctx.t('team_rules.structure_no_manager_title'),
          rows: rowsOf(ctx, tree.noManager, closed, query),
        },
        {
          key: 'outside',
          title: ctx.t('team_rules.structure_outside_title'),
          rows: rowsOf(ctx, tree.outside, closed, query),
        },
      ].filter(({ rows }) => rows.length > 0),
    [ctx, tree, closed, query],
  );
  const isSearch = query.trim() !== '';
  return (
    <Block title={run(tree.root.name, ctx.lang)} explain={isSearch ? null : t('team_rules.structure_root_meta')}>
      {onOpen && <Line text={t('team_rules.structure_explain')} variant="caption" ink="tertiary" />}
      {groups.map(({ key, title, rows }) => (
        <View key={key}>
          <Line text={title} variant="label" ink="warning" accessibilityRole="header" style={{ marginBottom: 6 }} />
          {rows.map((row) => (
            <TreeRow key={row.id} {...row} onOpen={onOpen} onToggle={onToggle} />
          ))}
        </View>
      ))}
      {groups.length === 0 && (
        <Line text={t(isSearch ? 'team_rules.structure_no_match' : 'team_rules.structure_empty_team')} />
      )}
    </Block>
  );
}
