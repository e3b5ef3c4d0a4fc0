import { useEffect, useEffectEvent, useState } from 'react';
import { useStore } from '@/services/createStore';
import type { ContextId } from '@/services/ids';
import { useIsStillActive } from '@/ui/hooks/useIsStillActive';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';
import { type BrandKitFields, useUpsertBrandKit } from './brandKit';
import type { BrandKitRecord } from './brandKitRecord';
import { exceededLimit } from './exceededLimit';
import { kitRecordName, openSectionForm } from './sectionForm';

export type KitEditorProps = {
  kit: BrandKitRecord;
  contextId: ContextId;
  onBack: () => void;
  canManage: boolean;
};

type Options<Draft> = {
  saveDelayMs?: number;
  /** Returns the draft as it is sent, such as without outer spaces. */
  clean?: (draft: Draft) => Draft;
  isValid?: (draft: Draft) => boolean;
};

export type SectionSaveState = ReturnType<typeof useSectionForm>['save'];

/**
 * Saves an editor's draft a moment after the last change. `section` is the draft's name on the device, and `stored`
 * what the service has.
 */
export function useSectionForm<Draft extends BrandKitFields>(
  { contextId, canManage }: Pick<KitEditorProps, 'contextId' | 'canManage'>,
  section: string,
  stored: Draft,
  { saveDelayMs = 700, clean, isValid = () => true }: Options<Draft> = {},
) {
  const { mutateAsync: send } = useUpsertBrandKit(contextId);
  const [form] = useState(() => openSectionForm(contextId, section, stored, clean));
  const { isChanged, isSaving, hasFailed } = useUnsentForm<BrandKitFields>(
    kitRecordName(contextId),
    section,
    stored,
  );
  const draft = useStore(form.draft);
  // If a stored text is already too long, the limit doesn't count, so that other changes can be saved.
  const tooLong = exceededLimit(stored) === null ? exceededLimit(draft) : null;
  const isInvalid = !isValid(draft) || tooLong !== null;
  const maySave = useIsStillActive(canManage && !isInvalid);
  const flush = () => form.flush({ send, maySave });

  // Each change of the draft restarts the delay.
  const saveLater = useEffectEvent(() => void flush());
  const isSaveDue = isChanged && !isSaving && !hasFailed && !isInvalid && canManage;
  useEffect(() => {
    if (!isSaveDue) return;
    const timer = setTimeout(saveLater, saveDelayMs);
    return () => clearTimeout(timer);
  }, [isSaveDue, saveDelayMs, draft]);

  return {
    draft,
    edit: form.edit,
    save: {
      dirty: isChanged,
      saving: isSaving,
      failed: hasFailed,
      invalid: isChanged && isInvalid,
      /** The limit that a text exceeds. */
      tooLong,
      flush,
      discard: form.discard,
    },
  };
}

/** Like `useSectionForm`, for exactly one section of the kit, such as `colors`. */
export function useWholeSectionForm<Section extends 'colors' | 'typography' | 'voice' | 'layout'>(
  props: KitEditorProps,
  section: Section,
  saveDelayMs?: number,
) {
  type Draft = BrandKitRecord[Section];
  type Fields = Pick<BrandKitRecord, Section>;
  const stored = { [section]: props.kit[section] } as Fields;
  const form = useSectionForm<Fields>(props, section, stored, { saveDelayMs });

  // A choice in a sheet arrives after the sheet has closed, when the user may have lost the right to edit.
  const mayEdit = useIsStillActive(props.canManage);
  const edit = (next: (current: Draft) => Draft) => {
    if (mayEdit()) form.edit((fields) => ({ ...fields, [section]: next(fields[section]) }));
  };

  return {
    draft: form.draft[section] as Draft,
    save: form.save,
    edit,
    merge: (members: Partial<Draft>) => edit((current) => ({ ...current, ...members })),
  };
}
