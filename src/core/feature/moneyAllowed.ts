import { mayDecideHr, type TodayVariant } from './todayVariant';

const ALLOWED = {
  owner_sales: (variant) => variant === 'owner',
  /** What a team sells, in dinars. */
  team_status_money: (variant) => variant === 'country_manager',
  own_claim: () => true,
  approver_claim: mayDecideHr,
  sales: (variant) => variant === 'owner' || variant === 'country_manager',
} satisfies Record<string, (variant: TodayVariant) => boolean>;

/** Which amounts an employee may see at all. */
export const moneyAllowed = (variant: TodayVariant, kind: keyof typeof ALLOWED): boolean => ALLOWED[kind](variant);
