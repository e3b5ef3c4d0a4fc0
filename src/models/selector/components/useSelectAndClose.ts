import { useRef } from 'react';
import { haptics } from '@/services/device/system/haptics';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { useSheetActions } from '@/ui/sheet/sheetActions';

/** Reports the chosen model and closes the sheet. While it is closing, further presses are ignored. */
export function useSelectAndClose(onSelect: (model: ModelInfo) => void) {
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
