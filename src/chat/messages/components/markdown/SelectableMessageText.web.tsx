import { StableMarkdown } from './StableMarkdown';

/** In a browser any text can be selected. */
export const SelectableMessageText = ({ markdown }: { markdown: string }) => (
  <StableMarkdown>{markdown}</StableMarkdown>
);
