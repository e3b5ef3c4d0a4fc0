import { useRef } from 'react';
import { haptics } from '@/services/device/system/haptics';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { useSheetActions } from '@/ui/sheet/sheetActions';

/** Reports a choice and closes the sheet. A second tap while it slides away counts for nothing. */
export function useChoice(onSelect: (model: ModelInfo) => void) {
  const { close } = useSheetActions();
  const hasChosen = useRef(false);

  return (model: ModelInfo) => {
    if (hasChosen.current) return;
    hasChosen.current = true;
    haptics.lightImpact();
    onSelect(model);
    close();
  };
}
