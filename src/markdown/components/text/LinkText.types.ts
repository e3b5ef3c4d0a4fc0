/*
 * Props of both `LinkText` variants; `href` may be undefined but not omitted.
 */
import type { ReactNode } from 'react';

export type LinkTextProps = { href: string | undefined; children: ReactNode };
