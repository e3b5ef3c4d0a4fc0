import type { PropsWithChildren, Ref } from 'react';
import type { View } from 'react-native';

/** Each view is a layer to a browser, and a long text has hundreds of blocks. */
export const TextBlock = ({ gap, ref, children }: PropsWithChildren<{ gap: number; ref?: Ref<View> }>) => (
  <div
    ref={ref as Ref<unknown> as Ref<HTMLDivElement>}
    style={{ display: 'flex', flexDirection: 'column', paddingTop: gap }}
  >
    {children}
  </div>
);
