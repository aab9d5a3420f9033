export type AppStatus = 'active' | 'inactive' | 'background';

export interface AppStatePort {
  current(): AppStatus;
  /** Returns the function that ends the subscription. */
  subscribe(listener: (status: AppStatus) => void): () => void;
}
