/*
 * Draws the bar above a canvas: closing, the project files, the type and title, the save status, a
 * menu and the window size. What it shows comes from the store of the canvas controller, and
 * presses go back to that controller or to the parent's callbacks. A save conflict is raised in
 * two ways: a question that waits for a pause in the changes, and a banner that stays as long as
 * the conflict does. The menu lists only what applies at the moment and disappears when that is
 * nothing.
 */
import Clock from 'lucide-react-native/icons/clock';
import Code from 'lucide-react-native/icons/code';
import Columns2 from 'lucide-react-native/icons/columns-2';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Eye from 'lucide-react-native/icons/eye';
import History from 'lucide-react-native/icons/history';
import Maximize2 from 'lucide-react-native/icons/maximize-2';
import Minimize2 from 'lucide-react-native/icons/minimize-2';
import PanelLeft from 'lucide-react-native/icons/panel-left';
import X from 'lucide-react-native/icons/x';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import type { ArtifactType } from '@/canvas/data/artifactType';
import type { CanvasViewMode } from '@/canvas/data/workspace/canvasReducer';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { haptics } from '@/services/device/system/haptics';
import { debounce } from '@/services/timing';
import { stopAll, watch } from '@/services/watchStores';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { stopWriting } from '@/ui/controls/typing';
import { ActionSheet, type SheetAction } from '@/ui/sheet/ActionSheet';
import { Tag } from '@/ui/Tag';
import { CanvasSaveStatus } from './CanvasSaveStatus';

/**
 * `closedTabCount` drives both the badge on the menu button and an entry in the menu. With 12
 * closed tabs, the badge shows "9+" and the entry gets the full number; with 0, both are left out.
 */
type MenuProps = {
  canvas: CanvasController;
  type: ArtifactType;
  closedTabCount: number;
  projectVisible: boolean;
  onOpenClosedTabs: () => void;
  onOpenVersionHistory: () => void;
};

/**
 * Spread first into each button, so that props after it win, such as the stronger haptic for
 * closing or the smaller icon for maximizing.
 */
const ROUND_BUTTON = { size: 30, iconSize: 16, fill: 'muted', haptic: 'selection' } as const;

const TYPING_PAUSE_MS = 1000;

/**
 * Waits until the canvas hasn't changed for a second: if the user were still typing, their next space would press a
 * button of the alert.
 */
function askAfterTyping({ state, reviewConflict }: CanvasController) {
  // Each change of the canvas starts the pause again: after changes at 0, 600 and 900 ms, the
  // question comes at 1900 ms.
  const ask = debounce(() => {
    // Stops watching before it asks, so changes to the state during the review don't bring up the
    // question a second time. `stop` is declared below, but it has its value by the time the pause
    // is over.
    stop();
    reviewConflict();
  }, TYPING_PAUSE_MS);
  // Ends both the watching and a pause that is already running. Without `ask.cancel`, the question
  // could still appear after the conflict is over or the header is gone.
  const stop = stopAll([watch([state], ask), ask.cancel]);
  return stop;
}

/**
 * The props in `menu` are passed on whole to `MoreMenu`, and some are also read here. Only `title`
 * and `onToggleProject` stay with the header.
 */
export function CanvasHeader({
  title,
  onToggleProject,
  ...menu
}: MenuProps & { title: string; onToggleProject: () => void }) {
  const { canvas, type, projectVisible } = menu;
  const { colors } = useTheme();
  const text = useIosUiCopy(canvasTexts);
  const { typeLabels, closeCanvas, maximize } = useCopy(getCanvasToolbarCopy);
  const { minimizeCanvas } = useCopy(getCanvasMobileActionsCopy);
  const saveStatus = useStore(canvas.state, (state) => state.saveStatus);
  const isMaximized = useStore(canvas.state, (state) => state.workspace.isMaximized);
  // The returned `stop` is the cleanup, so a waiting question is dropped when the status changes
  // or the header unmounts. While the status stays 'conflict', the effect doesn't run again, so
  // the user is asked once per conflict; after that, the banner leads back to the review.
  useEffect(() => (saveStatus === 'conflict' ? askAfterTyping(canvas) : undefined), [saveStatus, canvas]);

  return (
    <View style={[styles.header, { borderColor: colors.border }]}>
      <View style={styles.row}>
        <IconButton
          {...ROUND_BUTTON}
          icon={X}
          label={closeCanvas}
          haptic="lightImpact"
          onPress={canvas.close}
        />
        <IconButton
          {...ROUND_BUTTON}
          {...(projectVisible && { fill: withAlpha(colors.primary, 0.12), color: 'primary' })}
          icon={PanelLeft}
          label={text(projectVisible ? 'Back to document' : 'Project files & assets')}
          expanded={projectVisible}
          onPress={onToggleProject}
        />
        <View style={styles.naming}>
          <Tag
            label={typeLabels[type] ?? typeLabels.code}
            color="primary"
            fill={0.12}
            labelProps={{ size: 10, style: styles.kind }}
            style={styles.badge}
          />
          <Text role="heading" aria-level={1} weight="semiBold" numberOfLines={1} style={styles.title}>
            {title}
          </Text>
        </View>
        <CanvasSaveStatus status={saveStatus} />
        <MoreMenu {...menu} />
        <IconButton
          {...ROUND_BUTTON}
          iconSize={14}
          icon={isMaximized ? Minimize2 : Maximize2}
          label={isMaximized ? minimizeCanvas : maximize}
          onPress={canvas.toggleMaximized}
        />
      </View>
      {saveStatus === 'conflict' && (
        <Pressable
          onPress={() => {
            // Here the user asks for the review, so there is no pause to wait for. Writing is
            // ended first instead, so that further typing can't reach the alert.
            stopWriting();
            canvas.reviewConflict();
          }}
          style={[styles.conflict, { backgroundColor: withAlpha(colors.warning, 0.08) }]}
        >
          <Text size={13} weight="medium" color="warning">
            {text('Local edits are not saved. Review changes')}
          </Text>
        </Pressable>
      )}
    </View>
  );
}

/**
 * Builds its entries anew in each render from the view mode, the chat and the closed tabs, so an
 * open menu follows changes to them.
 */
function MoreMenu({
  canvas,
  type,
  closedTabCount,
  projectVisible,
  onOpenClosedTabs,
  onOpenVersionHistory,
}: MenuProps) {
  const { colors } = useTheme();
  const text = useIosUiCopy(canvasTexts);
  const copy = useCopy(getCanvasToolbarCopy);
  const { versionHistory } = useCopy(getCanvasHistoryCopy);
  const viewMode = useStore(canvas.state, (state) => state.viewMode);
  // A canvas without a chat has no entry for the version history.
  const hasVersionHistory = useStore(canvas.state, (state) => state.chatId !== null);
  const [isOpen, setOpen] = useState(false);

  const icon = (source: IconComponent, isMuted = false) => (
    <Icon source={source} size={18} color={isMuted ? 'mutedForeground' : 'foreground'} />
  );
  // Makes the entry for one way to view the canvas. An impossible one stays in the list with a
  // muted icon, so the menu has the same three views for each type.
  const view = (mode: CanvasViewMode, label: string, source: IconComponent): SheetAction => {
    // Plain code has no preview.
    const isPossible = mode !== 'preview' || type !== 'code';
    const onPress = () => {
      // Pressing the current view or an impossible one does nothing, not even a haptic.
      if (mode === viewMode || !isPossible) return;
      haptics.selection();
      canvas.setViewMode(mode);
    };
    return { label, icon: icon(source, !isPossible), selected: mode === viewMode, onPress };
  };
  const views = [
    view('preview', copy.preview, Eye),
    view('code', copy.typeLabels.code, Code),
    view('split', copy.splitView, Columns2),
  ];
  // The views are left out while the project files are shown, as they concern the document. Then
  // the list can be empty: without a chat and without closed tabs, nothing is left.
  const actions = [
    ...(projectVisible ? [] : views),
    ...(hasVersionHistory
      ? [{ label: versionHistory, icon: icon(Clock), onPress: onOpenVersionHistory }]
      : []),
    ...(closedTabCount > 0
      ? [{ label: copy.closedTabs(closedTabCount), icon: icon(History), onPress: onOpenClosedTabs }]
      : []),
  ];

  // Comes after the hooks, which React needs to be called in the same order in each render. It
  // hides the badge along with the button, but an empty list means that there are no closed tabs
  // to count.
  if (actions.length === 0) return null;
  return (
    <View>
      <IconButton {...ROUND_BUTTON} icon={Ellipsis} label={text('More')} onPress={() => setOpen(true)} />
      {closedTabCount > 0 && (
        <View
          aria-hidden
          style={[styles.count, { backgroundColor: colors.primary, borderColor: colors.background }]}
        >
          <Text size={9} lineHeight={11} weight="semiBold" color="primaryForeground" scaled={false}>
            {closedTabCount > 9 ? '9+' : closedTabCount}
          </Text>
        </View>
      )}
      <ActionSheet
        visible={isOpen}
        onClose={() => setOpen(false)}
        title={projectVisible ? versionHistory : text('View')}
        actions={actions}
      />
    </View>
  );
}

/**
 * The badge of the menu is a circle for one digit, with a radius of half its height, and grows
 * sideways for "9+". Its height is fixed, which is why its text doesn't scale with the font size.
 * It ignores touches, so a press on it reaches the button beneath. `end` puts it on the left in
 * right-to-left layouts.
 */
const styles = StyleSheet.create({
  header: { borderBottomWidth: 0.5 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12, paddingVertical: 6 },
  // The type is above the title, which would have room for only two letters beside it on a phone.
  naming: { flex: 1, minWidth: 0, alignItems: 'flex-start', gap: 1, overflow: 'hidden' },
  badge: { paddingVertical: 1 },
  kind: { letterSpacing: 0.5, textTransform: 'uppercase' },
  title: { maxWidth: '100%' },
  count: {
    position: 'absolute',
    top: -2,
    end: -2,
    minWidth: 14,
    height: 14,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 7,
    borderWidth: 1.5,
    pointerEvents: 'none',
  },
  conflict: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 16 },
});
