import { Fragment } from 'react';

import type { IconName } from '@/ui/icon/glyphs';
import { Card } from '@/ui/list/Card';
import { Divider } from '@/ui/list/Divider';
import { Row } from '@/ui/list/Row';
import { SectionTitle } from '@/ui/list/SectionTitle';
import type { TileTone } from '@/ui/theme/tones';

/** Something that the page can make happen. */
export interface Switch {
  readonly icon: IconName;
  readonly tone: TileTone;
  readonly title: string;
  readonly meta: string;
  run(): unknown;
}

interface Props {
  title: string;
  switches: Readonly<Record<string, Switch>>;
}

export function SwitchRows({ title, switches }: Props) {
  return (
    <>
      <SectionTitle title={title} />
      <Card>
        {Object.entries(switches).map(([name, { icon, tone, title: what, meta, run }], at) => (
          <Fragment key={name}>
            {at > 0 && <Divider />}
            <Row tile={tone} icon={icon} title={what} meta={meta} target={name} onOpen={run} chevron={false} />
          </Fragment>
        ))}
      </Card>
    </>
  );
}
