import { useState } from 'react';

type Imposed = { selection?: { start: number; end: number }; isReleased: boolean };

/** Selects a field's starting text until the user first touches or changes it; never again after that. */
export function useSelectAllOnce() {
  const [{ selection }, setImposed] = useState<Imposed>({ isReleased: false });
  return {
    selection,
    selectAll: (end: number) =>
      setImposed((now) => (now.isReleased || end === 0 ? now : { ...now, selection: { start: 0, end } })),
    release: () => setImposed((now) => (now.isReleased ? now : { isReleased: true })),
  };
}
