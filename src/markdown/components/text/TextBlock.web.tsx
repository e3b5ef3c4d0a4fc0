import type { PropsWithChildren } from 'react';

/** Each view is a layer to a browser, and a long text has hundreds of blocks. */
export const TextBlock = ({ gap, children }: PropsWithChildren<{ gap: number }>) => (
  <div style={{ display: 'flex', flexDirection: 'column', paddingTop: gap }}>{children}</div>
);
