import { Component, type PropsWithChildren } from 'react';

import { reportBroken } from '@/core/feature/leftOutIfBroken';

interface Props extends PropsWithChildren {
  /** Names the place in the report. */
  readonly where: string;
  /** What the children are drawn from: with another one they are tried again. */
  readonly input: unknown;
}

interface State {
  readonly isBroken: boolean;
  readonly input: unknown;
}

/** A row or a section that throws while it is drawn is left out and reported, and the rest of its screen stays. */
export class Contained extends Component<Props, State> {
  override state: State = { isBroken: false, input: this.props.input };

  static getDerivedStateFromError = (): Partial<State> => ({ isBroken: true });

  static getDerivedStateFromProps = ({ input }: Props, state: State): State | null =>
    input === state.input ? null : { isBroken: false, input };

  override componentDidCatch(error: unknown): void {
    reportBroken(this.props.where, error);
  }

  override render() {
    return this.state.isBroken ? null : this.props.children;
  }
}
