import { useState } from 'react';
import { Keyboard } from 'react-native';
import { useBenchCheck } from '@/models/effort/data/benchCheck';
import { type HarnessBenchChoices, setEffort, startCustomSetup } from '@/models/effort/data/benchChoices';
import { changeHarnessBench, invalidateHarnessBench } from '@/models/effort/data/harnessBench';
import type { PickerRequest } from '@/models/effort/data/jobRows';
import type { EffortLevel } from '@/models/stores/effortDial';
import { isSame, mergeChange } from '@/services/mergeChange';
import { withRequestDeadline } from '@/services/requests';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';

/** The user can't close the sheet during a save, so it ends after this time. */
const SAVE_DEADLINE_MS = 30_000;

export const SETUP_TABS = ['text', 'image', 'video', 'music', 'speech'] as const;
export type SetupTab = (typeof SETUP_TABS)[number];

type SetupState = {
  /** "modes" lists the effort levels, "explore" shows their models, and "edit" changes those of the level "custom". */
  view: 'modes' | 'explore' | 'edit';
  tab: SetupTab;
  exploreLevel: EffortLevel;
  /** The unsaved Custom setup, kept when the user goes back to the modes. */
  workingCopy: HarnessBenchChoices | null;
  /** The saved setup when `workingCopy` was made. */
  editedFrom: HarnessBenchChoices;
  /** Shown on top of the view. */
  picker: (PickerRequest & { query: string }) | null;
  /** The id of a model whose details are shown on top of everything else. */
  details: string | null;
  hasSaveFailed: boolean;
};

export type SetupSession = ReturnType<typeof useSetupSession>;

/**
 * The state of the sheet in which the user chooses an effort level: how much a turn may cost. With "custom", they
 * choose the models themselves (the setup, or "bench").
 */
export function useSetupSession(level: EffortLevel, onSelect: (level: EffortLevel) => void) {
  const [state, setState] = useState<SetupState>({
    view: 'modes',
    tab: 'text',
    exploreLevel: level,
    workingCopy: null,
    editedFrom: {},
    picker: null,
    details: null,
    hasSaveFailed: false,
  });
  const change = (changes: Partial<SetupState>) => setState((current) => ({ ...current, ...changes }));

  const check = useBenchCheck(state.workingCopy, state.view === 'edit');

  const [isSaving, save] = useSingleFlight(
    (edited: HarnessBenchChoices | null, newLevel: EffortLevel, onSaved: () => void) => {
      change({ hasSaveFailed: false });
      // Another device may have changed the saved setup, so this only changes what was edited.
      const applyEdits = (stored: HarnessBenchChoices) =>
        setEffort(edited ? mergeChange(edited, state.editedFrom, stored) : stored, newLevel);
      return withRequestDeadline((signal) => changeHarnessBench(applyEdits, signal), SAVE_DEADLINE_MS).then(
        () => {
          onSelect(newLevel);
          invalidateHarnessBench();
          onSaved();
        },
        () => change({ hasSaveFailed: true }),
      );
    },
  );

  const goBack = () => {
    Keyboard.dismiss();
    if (state.details) change({ details: null });
    else change(state.picker ? { picker: null } : { view: 'modes' });
  };

  const showDetails = (details: string) => {
    Keyboard.dismiss();
    change({ details });
  };

  /** The working copy, if the user has chosen something in it. */
  const edits = isSame(state.workingCopy, startCustomSetup(state.editedFrom)) ? null : state.workingCopy;
  const page = (state.details && 'details') || (state.picker ? 'picker' : state.view);
  return { ...state, level, page, edits, check, isSaving, change, save, goBack, showDetails } as const;
}
