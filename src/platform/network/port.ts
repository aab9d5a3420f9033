export interface NetworkState {
  type: 'none' | 'wifi' | 'ethernet' | 'cellular' | 'other' | 'unknown';
  connected: boolean;
  /** Whether the internet answers; null while the phone has not found out. */
  reachable: boolean | null;
  /** Traffic may cost the user money. */
  expensive: boolean;
}

export interface Network {
  refresh(): Promise<NetworkState>;
  /** Tells the present state first, soon after the call. Returns the function that ends the subscription. */
  subscribe(listener: (state: NetworkState) => void): () => void;
}
