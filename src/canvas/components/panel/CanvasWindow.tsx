import { type PropsWithChildren, use, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider, useSafeAreaInsets } from 'react-native-safe-area-context';
import { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import { activeTabOf } from '@/canvas/data/workspace/canvasWorkspace';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { useIosUiCopy } from '@/i18n/uiText';
import { useStore } from '@/services/createStore';
import { useSurfaceFocus } from '@/services/device/input/surfaceFocus';
import { letBackButtonCloseLayers } from '@/services/device/screen/backButton';
import { haptics } from '@/services/device/system/haptics';
import type { LibraryProjectId } from '@/services/ids';
import { useTheme } from '@/theme/ThemeProvider';
import { AppStatusBar } from '@/ui/AppStatusBar';
import { AppWindow, useWaitForOtherModals } from '@/ui/overlay/AppWindow';
import { IsScreenOnTop } from '@/ui/overlay/layers';
import { PortalHost } from '@/ui/overlay/Portal';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { CanvasPanel } from './CanvasPanel';
import { CanvasProjectView } from './CanvasProjectView';

type Props = {
  canvas: CanvasController;
  browsedProjectId: LibraryProjectId | null;
  onLeaveProject: () => void;
};

/** The modal over the chat, with the active tab, or with just a project's files. */
export function CanvasWindow({ canvas, browsedProjectId, onLeaveProject }: Props) {
  const text = useIosUiCopy(canvasTexts);
  const chatId = useStore(canvas.state, (state) => state.chatId);
  const artifact = useStore(canvas.state, ({ workspace }) => activeTabOf(workspace));
  const isMaximized = useStore(canvas.state, ({ workspace }) => workspace.isMaximized);
  const isOpen = useStore(canvas.state, ({ workspace }) => workspace.isOpen);
  // Waits, because the canvas may open while the user is writing or another modal is open.
  const visible = useWaitForOtherModals(isOpen, { isUnexpected: true });
  useEffect(() => {
    if (visible) haptics.mediumImpact();
  }, [visible]);
  const isOnTop = use(IsScreenOnTop) && visible;
  // A browser's back button closes the canvas instead of leaving the chat.
  useEffect(() => (isOnTop ? letBackButtonCloseLayers() : undefined), [isOnTop]);

  const window = {
    visible,
    animationType: 'slide',
    onRequestClose: canvas.close,
    statusBarTranslucent: true,
    navigationBarTranslucent: true,
  } as const;
  if (artifact)
    return (
      <AppWindow
        key="tab"
        {...window}
        aria-label={artifact.title}
        presentationStyle="fullScreen"
        supportedOrientations={['portrait', 'landscape']}
      >
        <Surface handlesBottomInset={!isMaximized}>
          <CanvasPanel
            canvas={canvas}
            artifact={artifact}
            browsedProjectId={browsedProjectId}
            onLeaveProject={onLeaveProject}
          />
        </Surface>
      </AppWindow>
    );

  if (browsedProjectId === null) return null;
  return (
    <AppWindow key="project" {...window} aria-label={text('Project')} presentationStyle="pageSheet">
      <Surface handlesBottomInset>
        <ScreenHeader title={text('Project')} onBack={canvas.close} />
        <CanvasProjectView
          key={`${chatId} ${browsedProjectId}`}
          chatId={chatId}
          sourceProjectId={browsedProjectId}
        />
      </Surface>
    </AppWindow>
  );
}

type SurfaceProps = PropsWithChildren<{
  /** Whether the content itself handles the safe area at the bottom. */
  handlesBottomInset: boolean;
}>;

/** Has its own safe area, because the sheet begins below the status bar on iOS. */
const Surface = (props: SurfaceProps) => (
  <SafeAreaProvider>
    <Content {...props} />
  </SafeAreaProvider>
);

function Content({ handlesBottomInset, children }: SurfaceProps) {
  const { colors, colorMode } = useTheme();
  const { top, bottom, left, right } = useSafeAreaInsets();
  const edges = {
    paddingTop: top,
    paddingBottom: handlesBottomInset ? 0 : bottom,
    paddingLeft: left,
    paddingRight: right,
    backgroundColor: colors.background,
  };
  return (
    <PortalHost>
      <AppStatusBar style={colorMode === 'dark' ? 'light' : 'dark'} />
      {/* The canvas may open by itself. If a button had the focus, the user's next space would press it. */}
      <View {...useSurfaceFocus(true)} style={[styles.fill, edges]}>
        {children}
      </View>
    </PortalHost>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
