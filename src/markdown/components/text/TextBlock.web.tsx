import type { PropsWithChildren, Ref } from 'react';
import type { View } from 'react-native';

/** A plain `div`: a long text has hundreds of blocks, and browsers make each React Native view a layer. */
export const TextBlock = ({ gap, ref, children }: PropsWithChildren<{ gap: number; ref?: Ref<View> }>) => (
  <div
    ref={ref as Ref<unknown> as Ref<HTMLDivElement>}
    style={{ display: 'flex', flexDirection: 'column', paddingTop: gap }}
  >
    {children}
  </div>
);
