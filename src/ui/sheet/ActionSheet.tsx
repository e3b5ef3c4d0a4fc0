import type { IconSource } from '../controls/Icon';
import { BottomSheet } from './BottomSheet';
import { SheetMenuRow } from './SheetMenuRow';

export type SheetAction = {
  label: string;
  icon?: IconSource;
  destructive?: boolean;
  selected?: boolean;
  /** Called after the sheet has closed. */
  onPress: () => void;
  /** Browsers then call it immediately: they allow pickers, web pages and the clipboard only directly on a press. */
  needsUserGesture?: boolean;
};

type ActionSheetProps = {
  visible: boolean;
  onClose: () => void;
  title?: string;
  message?: string;
  actions: SheetAction[];
};

export const ActionSheet = ({ message, actions, ...sheet }: ActionSheetProps) => (
  <BottomSheet {...sheet} description={message}>
    {actions.map((action, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: two actions may share a label, and rows hold no state
      <SheetMenuRow key={index} {...action} />
    ))}
  </BottomSheet>
);
