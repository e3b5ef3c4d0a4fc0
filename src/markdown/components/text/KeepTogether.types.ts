import type { PropsWithChildren } from 'react';

/** The text directly before and after a formula, such as the brackets around it. */
export type KeepTogetherProps = PropsWithChildren<{ before: string; after: string }>;
