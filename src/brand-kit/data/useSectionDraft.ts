import { useState } from 'react';
import { useStillHolds } from '@/ui/hooks/useStillHolds';
import { useUpsertBrandKit } from './brandKit';
import type { BrandKitRecord } from './brandKitRecord';
import { useDebouncedCommit } from './useDebouncedCommit';

export type KitEditorProps = {
  kit: BrandKitRecord;
  contextId: string;
  onBack: () => void;
  canManage: boolean;
};

/** One section of the kit, taken once as its editor opens and saved whole after every change. */
export function useSectionDraft<Section extends 'colors' | 'typography' | 'voice' | 'layout'>(
  { kit, contextId, canManage }: KitEditorProps,
  section: Section,
  delay = 700,
) {
  type Draft = BrandKitRecord[Section];
  const [draft, setDraft] = useState<Draft>(kit[section]);
  const { mutateAsync } = useUpsertBrandKit(contextId);
  const commit = (value: Draft) =>
    mutateAsync({ name: kit.name, description: kit.description, [section]: value });
  const save = useDebouncedCommit(draft, commit, delay, { enabled: canManage });

  // A sheet's choice arrives after it has closed, when the right may be gone.
  const mayEdit = useStillHolds(canManage);
  const edit = (next: (current: Draft) => Draft) => {
    if (mayEdit()) setDraft(next);
  };

  return {
    draft,
    save,
    edit,
    merge: (members: Partial<Draft>) => edit((current) => ({ ...current, ...members })),
  };
}
