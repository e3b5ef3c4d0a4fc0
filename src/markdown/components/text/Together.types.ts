import type { PropsWithChildren } from 'react';

/** The text directly before and after a drawn element, such as the brackets around a formula. */
export type TogetherProps = PropsWithChildren<{ before: string; after: string }>;
