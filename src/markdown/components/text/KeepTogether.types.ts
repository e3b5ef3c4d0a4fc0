/*
 * Props of both `KeepTogether` variants; an empty `before` or `after` draws nothing.
 */
import type { PropsWithChildren } from 'react';

export type KeepTogetherProps = PropsWithChildren<{ before: string; after: string }>;
