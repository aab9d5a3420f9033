import type { Json } from '../area';
import type { Point, Province, Store } from './places';

// Clients, visits, days and flags keep the column names of the servers' tables.

export interface Client {
  readonly id: string;
  readonly name: string;
  readonly arabic_name: string | null;
  readonly kind: 'doctor' | 'pharmacy' | 'beauty_center' | 'store' | 'other';
  /** A code of `SPECIALITIES`. */
  readonly speciality: string | null;
  readonly class: 'A' | 'B' | 'C' | 'D' | null;
  readonly phone: string | null;
  readonly area_id: number | null;
  readonly province_code: Province;
  readonly lat: number | null;
  readonly lng: number | null;
  readonly location_status: 'verified' | 'proposed' | null;
  /** Further places. */
  readonly clinics: readonly Point[];
  /** A pharmacy's account in the ERP, and the key of the depot that delivers to it. */
  readonly cust_acc: string | null;
  readonly depot: string | null;
  readonly over_warning: boolean;
  readonly closed: boolean;
  readonly merged_into: string | null;
}

/** A client on an employee's list. */
export interface Assignment {
  readonly id: string;
  readonly client_id: string;
  readonly employee_id: string;
  readonly status: 'active' | 'waiting';
  readonly group: 'main' | 'older';
  readonly created_at: string;
}

/** Where one end of a visit was recorded, and how far that is from the client's pin. */
export interface Fix extends Point {
  readonly accuracy_m: number | null;
  readonly distance_m: number | null;
  readonly in_geofence: boolean | null;
}

export interface Visit {
  readonly id: string;
  readonly client_id: string;
  readonly rep_id: string;
  readonly shift_id: string | null;
  /** Recorded by this app, or by the outside service. */
  readonly source: 'app' | 'repzo';
  readonly business_day: string;
  readonly started_at: string;
  readonly ended_at: string | null;
  readonly status: 'in-progress' | 'completed' | 'cancelled';
  readonly closed_by_system: boolean;
  readonly start: Fix | null;
  readonly end: Fix | null;
  /** The rule by which it does not count. */
  readonly not_counted_rule: string | null;
  /** Set when the client was not on the list. */
  readonly outside_list: 'pending' | 'approved' | 'rejected' | null;
  /** Product codes; samples are pieces by such a code. */
  readonly products_discussed: readonly string[];
  readonly samples_given: Readonly<Record<string, number>>;
  /** One to five stars. */
  readonly doctor_reaction: number | null;
  readonly notes: string | null;
  readonly next_visit_at: string | null;
  readonly metadata: Json;
}

export interface WorkDay {
  readonly id: string;
  readonly employee_id: string;
  readonly business_day: string;
  readonly started_at: string;
  readonly ended_at: string | null;
  /** Oldest first. */
  readonly route: readonly (Point & { readonly at: string })[];
}

export interface Flag {
  readonly flag_id: string;
  readonly version: number;
  readonly employee_id: string;
  readonly rule_code: string;
  readonly tier: 'strong' | 'review';
  readonly evidence: Json;
  readonly business_day: string;
  /** None when the flag is about a whole day. */
  readonly visit_ids: readonly string[];
  readonly raised_at: string;
  readonly status: 'open' | 'explained' | 'reviewed';
  readonly explanation: string | null;
  readonly reviewed_by: string | null;
}

export interface InvoiceLine {
  readonly sku: string;
  /** Below zero on a credit note. */
  readonly pieces: number;
  readonly price: number;
  /** Ordered and not delivered. */
  readonly missed: boolean;
  /** Free pieces on top. These three are the ERP's. */
  readonly bonus: number;
  readonly batch: string | null;
  readonly expiry: string | null;
}

export interface Invoice {
  readonly no: string;
  readonly day: string;
  readonly at: string;
  readonly due: string;
  /** What the company billed, or what a pharmacy ordered from a depot. The same goods pass both: never add the two. */
  readonly source: 'erp' | 'channel';
  /** A pharmacy's client id, or a depot's key. */
  readonly customer: string;
  /** In the channel the representative's id, in the ERP the salesman's number. */
  readonly seller: string | null;
  readonly province: Province;
  readonly store: Store;
  /** In the channel: who delivered, and how it was ordered. */
  readonly depot: string | null;
  readonly via: 'app' | 'phone' | null;
  readonly status: 'sale' | 'partial' | 'missed' | 'return';
  readonly cancelledOn: string | null;
  /** The invoice that a credit note takes goods back from. */
  readonly against: string | null;
  readonly lines: readonly InvoiceLine[];
}

export interface Payment {
  readonly id: string;
  /** The number of an ERP invoice. */
  readonly invoice: string;
  readonly customer: string;
  readonly salesman: string | null;
  readonly day: string;
  readonly at: string;
  readonly amount: number;
  /** Written off with it: the debt falls by this too, but no money came. */
  readonly discount?: number;
}

export interface TargetRecord {
  /** An employee's id, or a brand's for all its representatives. */
  readonly holder: string;
  readonly sku: string;
  /** From that month on, or for that month alone. */
  readonly scope: 'standing' | 'month';
  readonly month: string;
  readonly pieces: number;
}
