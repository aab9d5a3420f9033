import { Fragment } from 'react';

import { PulseCard } from '@/ui/pulse/PulseCard';
import { Divider } from '@/ui/shared/Divider';
import { Pill } from '@/ui/shared/Pill';
import { RouteStepper } from '@/ui/shared/RouteStepper';
import { STEPPER } from '@/ui/shared/routeSteps';
import { Row } from '@/ui/shared/Row';
import { tokens } from '@/ui/theme/tokens';

import type { MyRequestsVM } from '../model/myRequestsVM';

const { tone, surfaces, line, textColors } = tokens;

/** In the colour of the pill that says the same. */
const LOOKS: typeof STEPPER = {
  done: STEPPER.done,
  now: { dot: tone.amber.fg, halo: `0 0 0 3px ${tone.amber.bg}`, label: textColors.warningInk },
  next: { dot: surfaces.card, halo: `inset 0 0 0 1px ${line.hair2}`, label: textColors.tertiary },
};

interface Props {
  vm: MyRequestsVM;
  onOpen: (target: string) => void;
}

/** Who has each request of the employee now. */
export const MyRequests = ({ vm, onOpen }: Props) => (
  <PulseCard>
    {vm.rows.map(({ key, title, meta, pill, steps, target }, at) => (
      <Fragment key={key}>
        {at > 0 && <Divider />}
        <Row
          tile="blue"
          icon="cal"
          title={title}
          meta={meta}
          trailing={<Pill pill={pill} />}
          a11yExtra={pill.label}
          target={target}
          onOpen={onOpen}
          alignTop
          below={<RouteStepper steps={steps} looks={LOOKS} />}
        />
      </Fragment>
    ))}
  </PulseCard>
);
