/*
 * Draws the row of actions for the document that the canvas shows. Copying and exporting are done
 * here with the artifact's own data, while refreshing, sharing and editing are handed to the
 * parent. An export either starts at once or goes through a sheet of formats, depending on whether
 * the type has a menu; both ways end in the same single-flight function. Feedback that passes,
 * such as “Copied”, comes from hooks here, but the view mode and the editing state are props.
 */
import Check from 'lucide-react-native/icons/check';
import Code from 'lucide-react-native/icons/code';
import Copy from 'lucide-react-native/icons/copy';
import Download from 'lucide-react-native/icons/download';
import FileText from 'lucide-react-native/icons/file-text';
import Pencil from 'lucide-react-native/icons/pencil';
import Presentation from 'lucide-react-native/icons/presentation';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import Share from 'lucide-react-native/icons/share';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import { EXPORT_MENUS, type ExportFormat, exportArtifact } from '@/canvas/data/panel/exportArtifact';
import type { CanvasViewMode } from '@/canvas/data/workspace/canvasReducer';
import type { CanvasTab } from '@/canvas/data/workspace/canvasTabs';
import { useCopy } from '@/i18n/useCopy';
import { haptics } from '@/services/device/system/haptics';
import { useTheme } from '@/theme/ThemeProvider';
import { centredColumn } from '@/ui/centredColumn';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { Pressable, type PressableProps } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { useClipboard } from '@/ui/hooks/useClipboard';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { ActionSheet } from '@/ui/sheet/ActionSheet';

type Props = {
  artifact: CanvasTab;
  viewMode: CanvasViewMode;
  isEditing: boolean;
  /** The window of a maximized canvas already leaves out the safe area at the bottom. */
  isMaximized: boolean;
  onRefresh: () => void;
  onShare: () => void;
  /**
   * Called both to start and to finish editing, as the same button reads “Edit” or “Done”. The
   * parent has to tell the two apart.
   */
  onEdit: () => void;
};

export function CanvasToolbar(props: Props) {
  const { artifact, viewMode, isEditing, isMaximized, onRefresh, onShare, onEdit } = props;
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const copy = useCopy(getCanvasMobileActionsCopy);
  const clipboard = useClipboard();
  // The haptic follows only a copy that succeeded, which is why the copy button has no `haptic` of
  // its own.
  const copyCode = async () => (await clipboard.copy(artifact.code)) && haptics.success();

  // The bottom padding is at least 14, less the inset if the window has already left that out.
  // With an inset of 34 it is 34, or 0 when maximized; with no inset it is 14 in both cases.
  return (
    <View
      style={[
        styles.bar,
        {
          backgroundColor: colors.card,
          borderColor: colors.border,
          paddingBottom: Math.max(bottom, 14) - (isMaximized ? bottom : 0),
        },
      ]}
    >
      <View style={[centredColumn, styles.buttons]}>
        {viewMode === 'preview' && (
          <ToolbarButton icon={RefreshCw} label={copy.refresh} haptic="lightImpact" onPress={onRefresh} />
        )}
        <ToolbarButton
          icon={clipboard.isCopied ? Check : Copy}
          label={clipboard.isCopied ? copy.copied : copy.copy}
          isActive={clipboard.isCopied}
          onPress={copyCode}
        />
        <ExportButton artifact={artifact} />
        <ToolbarButton icon={Share} label={copy.share} haptic="lightImpact" onPress={onShare} />
        <ToolbarButton
          icon={Pencil}
          label={isEditing ? copy.done : copy.edit}
          isActive={isEditing}
          haptic="lightImpact"
          onPress={onEdit}
        />
      </View>
    </View>
  );
}

function ExportButton({ artifact }: { artifact: CanvasTab }) {
  const copy = useCopy(getCanvasMobileActionsCopy);
  const [isChoosing, setChoosing] = useState(false);
  // The sheet and the direct export share this function, so `isExporting` covers both. The haptic
  // is inside it to mark the start of the export itself, and the result is returned so that the
  // hook can tell when the export ends.
  const [isExporting, exportAs] = useSingleFlight((format: ExportFormat) => {
    haptics.mediumImpact();
    return exportArtifact(artifact, format);
  });
  // Types without a menu can only be exported as text.
  const menu = EXPORT_MENUS[artifact.type];
  // Text is the source code for most types, but for markdown it is a readable document. So `text`
  // gets the code icon for a `react` artifact and the page icon for a `markdown` one; formats
  // other than `pptx` and `text` get the page too.
  const iconOf = (format: ExportFormat) => {
    if (format === 'pptx') return Presentation;
    return format === 'text' && artifact.type !== 'markdown' ? Code : FileText;
  };

  // Without a menu, `haptic` is undefined, because `exportAs` gives its own at once. With a menu,
  // the light one answers the opening of the sheet, and the stronger one follows when a format is
  // chosen.
  return (
    <>
      <ToolbarButton
        icon={Download}
        label={isExporting ? '…' : copy.export}
        busy={isExporting}
        haptic={menu && 'lightImpact'}
        onPress={() => (menu ? setChoosing(true) : exportAs('text'))}
      />
      {menu && (
        <ActionSheet
          visible={isChoosing}
          onClose={() => setChoosing(false)}
          title={copy[menu.title]}
          message={copy.chooseFormat}
          actions={menu.choices.map(([format, label]) => ({
            label,
            icon: <Icon source={iconOf(format)} size={18} color="foreground" />,
            // Leaves `isChoosing` alone; only the sheet's `onClose` resets it.
            onPress: () => exportAs(format),
          }))}
        />
      )}
    </>
  );
}

/**
 * Has no `style`, so a caller can't give one button another width than its neighbours.
 */
type ButtonProps = Pick<PressableProps, 'onPress' | 'haptic' | 'busy'> & {
  icon: IconComponent;
  label: string;
  isActive?: boolean;
};

/**
 * The label is both the visible text and the accessible name, so a change such as “Copy” to
 * “Copied” reaches screen readers too. `press` goes to `Pressable` as it is.
 */
function ToolbarButton({ icon, label, isActive, ...press }: ButtonProps) {
  const color = isActive ? 'primary' : 'mutedForeground';
  return (
    <Pressable accessibilityLabel={label} {...press} style={styles.button}>
      <Icon source={icon} size={18} color={color} />
      <Text size={10} weight="medium" color={color} numberOfLines={1}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bar: { paddingTop: 8, borderTopWidth: 0.5 },
  buttons: { flexDirection: 'row', paddingHorizontal: 16 },
  // Equal widths keep a changing label from moving its neighbours.
  button: { flex: 1, alignItems: 'center', gap: 3, paddingVertical: 4 },
});
