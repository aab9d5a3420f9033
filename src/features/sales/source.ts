import { createPathSource, type PathPorts } from '@/core/feature/pathSource';
import { realReadPorts } from '@/core/feature/readPorts';

import { NOTHING_SERVED, servedCapabilities } from './capabilities';
import { audienceOf, forAudience } from './rights/audience';
import { cleanSalesBody } from './rights/cleanBody';
import { parseSalesBoot, type SalesBoot } from './salesBoot';
import { viewerOf } from './viewer';

/** Every read and write below /sales. What leaves it, or is stored by it, holds no money that the employee may not see. */
export const createSalesSource = (ports: PathPorts) =>
  createPathSource(ports, {
    parse: parseSalesBoot,
    served: (boot: SalesBoot | null) =>
      boot ? forAudience(servedCapabilities(boot), audienceOf(boot)) : NOTHING_SERVED,
    serves: (served) => served !== NOTHING_SERVED,
    clean: (body, path, boot, isFresh) => cleanSalesBody(body, path, viewerOf(boot).money, isFresh),
  });

export type SalesSource = ReturnType<typeof createSalesSource>;

export const salesSource = createSalesSource(realReadPorts);
