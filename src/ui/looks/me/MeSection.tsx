import { Fragment } from 'react';

import type { IconName } from '@/ui/icon/glyphs';
import { Card } from '@/ui/list/Card';
import { Divider } from '@/ui/list/Divider';
import { Row } from '@/ui/list/Row';
import { SectionTitle } from '@/ui/list/SectionTitle';
import type { TileTone } from '@/ui/theme/tones';

import { MeSwitch } from './MeSwitch';

/** A row that leads somewhere, switches something, or does something at once. */
export interface MeRowModel {
  /** Unique in its section. */
  readonly key: string;
  readonly icon: IconName;
  readonly tone: Extract<TileTone, 'blue' | 'stone'>;
  readonly title: string;
  readonly meta: string | null;
  readonly target: string | null;
  readonly toggle?: { readonly on: boolean; readonly action: string };
  /** The name of what the screen does. */
  readonly action?: string;
}

export interface MeSectionModel {
  readonly key: string;
  readonly title: string | null;
  readonly rows: readonly MeRowModel[];
}

interface Handlers {
  onOpen?: (target: string) => void;
  onToggle?: (key: string, on: boolean) => void;
  onAction?: (action: string) => void;
}

interface Props extends Handlers {
  section: MeSectionModel;
  /** By row: how what it does went, in place of its usual text. */
  notices?: Readonly<Record<string, string | null>>;
}

/** A heading and a card of rows. */
export function MeSection({ section, notices, ...handlers }: Props) {
  return (
    <>
      {section.title && <SectionTitle title={section.title} />}
      <Card>
        {section.rows.map((row, at) => (
          <Fragment key={row.key}>
            {at > 0 && <Divider />}
            <RowOf row={row} notice={notices?.[row.key]} {...handlers} />
          </Fragment>
        ))}
      </Card>
    </>
  );
}

const ACTION = 'action:';

interface RowProps extends Handlers {
  row: MeRowModel;
  notice?: string | null;
}

export function RowOf({ row, notice, onOpen, onToggle, onAction }: RowProps) {
  const { key, icon, tone, title, meta, target, toggle, action } = row;
  const look = { tile: tone, icon, title, meta: notice ?? meta };
  if (toggle && onToggle) {
    const change = (on: boolean) => onToggle(key, on);
    return <Row {...look} end={<MeSwitch value={toggle.on} label={title} onChange={change} />} />;
  }
  // a row without a target cannot be pressed
  if (action && onAction) return <Row {...look} target={ACTION + action} onOpen={() => onAction(action)} />;
  return <Row {...look} target={target} onOpen={onOpen} />;
}
