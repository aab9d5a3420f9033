import { monthOf } from '@/core/format/figures';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { IconName } from '@/ui/icon/glyphs';

import { counted } from './metas';
import type { HubOptions } from './r1HubVM';

export interface BannerSlide {
  readonly key: 'payslip' | 'overdue';
  readonly icon: IconName;
  readonly badge: string | null;
  readonly title: string;
  readonly body: string | null;
  readonly cta: string;
  readonly target: string;
  readonly a11y: string;
}

/** Months are written 2026-05, so they compare as texts. */
const readyMonthOpened = (ready: string, opened: string | null): boolean => opened !== null && opened >= ready;

/** What should not be overlooked: a payslip that was not opened yet, and requests that HR has left lying. */
export function bannerSlides(ctx: ViewContext, options: HubOptions): readonly BannerSlide[] {
  const { data, links, payslipTarget, openedMonth } = options;
  if (!data) return [];
  function slide(key: BannerSlide['key'], icon: IconName, title: string | null, target: string | null) {
    const [body, cta] = [tx(ctx, `services.banner_${key}_body`), tx(ctx, `services.banner_${key}_cta`)];
    return title && cta && target ? [{ key, icon, badge: tx(ctx, 'services.new'), title, body, cta, target }] : [];
  }
  const period = data.today.payslip_ready?.period;
  const month = period && !readyMonthOpened(period, openedMonth) ? monthOf(ctx, period) : null;
  const overdue = data.employee.is_hr ? data.today.hr_queue.overdue_2d : 0;
  const slides = [
    ...slide('payslip', 'wallet', month && tx(ctx, 'services.banner_payslip_title', { month }), payslipTarget),
    ...slide('overdue', 'inbox', counted(ctx, 'services.banner_overdue_title', overdue), links.incoming),
  ];
  const total = slides.length;
  const spoken = (title: string, n: number) => total > 1 && tx(ctx, 'services.banner_slide_a11y', { title, n, total });
  return slides.map((each, at) => Object.assign(each, { a11y: spoken(each.title, at + 1) || each.title }));
}
