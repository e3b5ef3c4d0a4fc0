import { QueryClientContext } from '@tanstack/react-query';
import { type PropsWithChildren, useEffect, useState } from 'react';
import { createScreenQueries } from '@/services/queryClient';
import { IsScreenOnTop } from './layers';

/**
 * Tells a screen, or a layer of it, whether the user sees it. Whenever they return to it, its stale queries are loaded
 * again.
 */
export function ScreenOnTop({ value, children }: PropsWithChildren<{ value: boolean }>) {
  const [queries] = useState(createScreenQueries);
  useEffect(() => queries.noteOnTop(value), [queries, value]);
  return (
    <QueryClientContext value={queries.client}>
      <IsScreenOnTop value={value}>{children}</IsScreenOnTop>
    </QueryClientContext>
  );
}
