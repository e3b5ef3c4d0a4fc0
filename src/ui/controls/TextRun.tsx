import type { ReactNode } from 'react';

/** A stretch of text beside others, returned by a component that stands within a text. */
export const TextRun = ({ children }: { children: string }) => children;

export const separateTexts = (children: ReactNode) => children;
