import { focusManager, QueryClientProvider } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { onForegroundChange } from './device/system/foreground';
import { queryClient } from './queryClient';

// By default, React Query only knows whether a browser's page is visible, and nothing about phones.
focusManager.setEventListener((setFocused) => onForegroundChange((isActive) => setFocused(isActive)));

export function QueryProvider({ children }: { children: ReactNode }) {
  return <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>;
}
