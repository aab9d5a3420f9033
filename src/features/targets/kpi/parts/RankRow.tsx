/*
 * Passes a ranking row to `ScoredPerson`, setting the viewer's own apart by tone and background.
 */
import type { RankRowView } from '../model/rankingVM';
import { ScoredPerson } from './ScoredPerson';

export const RankRow = ({ row: { key, ...row } }: { row: RankRowView }) => (
  <ScoredPerson {...row} avatar={row.me ? 'trust' : 'stone'} raised={row.me} />
);
