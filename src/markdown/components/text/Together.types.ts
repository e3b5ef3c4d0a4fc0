import type { PropsWithChildren } from 'react';

/** What stands right before and behind something drawn, such as the brackets around a formula. */
export type TogetherProps = PropsWithChildren<{ before: string; after: string }>;
