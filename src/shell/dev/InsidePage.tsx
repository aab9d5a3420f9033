import { HomePage } from '../HomePage';

export function InsidePage() {
  return <HomePage />;
}
