import type { ReactNode } from 'react';

/** A piece of text next to others. Use it for text that a component returns within a `Text`. */
export const TextRun = ({ children }: { children: string }) => children;

export const separateTexts = (children: ReactNode) => children;
