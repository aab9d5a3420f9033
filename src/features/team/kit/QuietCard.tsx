import { Block } from './Block';
import { Line } from './Line';

export const QuietCard = ({ text }: { text: string }) => (
  <Block>
    <Line text={text} variant="body" />
  </Block>
);
