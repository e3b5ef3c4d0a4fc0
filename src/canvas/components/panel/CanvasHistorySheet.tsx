/*
 * Lists the closed canvas tabs in a bottom sheet and reports the id of the pressed one, so the
 * caller decides how to bring it back. The sheet holds no state: whether it shows and which tabs
 * it lists both come from its props, and an empty list gives way to a short notice.
 */
import FileText from 'lucide-react-native/icons/file-text';
import { StyleSheet } from 'react-native';
import { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import type { CanvasTab } from '@/canvas/data/workspace/canvasTabs';
import { useCopy } from '@/i18n/useCopy';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetMenuRow } from '@/ui/sheet/SheetMenuRow';

type Props = {
  visible: boolean;
  /**
   * Shown in the order given and without a filter here, so the caller must leave out tabs that
   * can't be restored.
   */
  closedTabs: CanvasTab[];
  onClose: () => void;
  onRestore: (tabId: string) => void;
};

/**
 * `sheet` collects `visible` and `onClose`, which go to `BottomSheet` unchanged.
 */
export function CanvasHistorySheet({ closedTabs, onRestore, ...sheet }: Props) {
  const { recentlyClosed } = useCopy(getCanvasToolbarCopy);
  const { noClosedTabs } = useCopy(getCanvasMobileActionsCopy);
  return (
    <BottomSheet {...sheet} title={recentlyClosed}>
      {closedTabs.map(({ id, title, type }) => (
        <SheetMenuRow
          key={id}
          label={title}
          description={type.toUpperCase()}
          icon={<Icon source={FileText} size={18} color="mutedForeground" />}
          onPress={() => onRestore(id)}
        />
      ))}
      {closedTabs.length === 0 && (
        <Text size={14} color="mutedForeground" style={styles.empty}>
          {noClosedTabs}
        </Text>
      )}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ empty: { padding: 12 } });
