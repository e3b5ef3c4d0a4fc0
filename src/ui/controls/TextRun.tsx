import type { ReactNode } from 'react';

/**
 * A piece of text next to others. Use it for text that a component returns within a `Text`. Only browsers need more
 * than the text itself.
 */
export const TextRun = ({ children }: { children: string }) => children;

export const separateTexts = (children: ReactNode) => children;
