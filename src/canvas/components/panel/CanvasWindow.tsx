import { type PropsWithChildren, use, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider, useSafeAreaInsets } from 'react-native-safe-area-context';
import { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import { activeTabOf } from '@/canvas/data/workspace/canvasWorkspace';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { useIosUiCopy } from '@/i18n/uiText';
import { useStore } from '@/services/createStore';
import { useSurfaceFocus } from '@/services/device/input/surfaceFocus';
import { closeOnBack } from '@/services/device/screen/backButton';
import { haptics } from '@/services/device/system/haptics';
import type { LibraryProjectId } from '@/services/ids';
import { useTheme } from '@/theme/ThemeProvider';
import { AppStatusBar } from '@/ui/AppStatusBar';
import { AppWindow, useTurnToOpen } from '@/ui/overlay/AppWindow';
import { ScreenOnTop } from '@/ui/overlay/layers';
import { PortalHost } from '@/ui/overlay/Portal';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { CanvasPanel } from './CanvasPanel';
import { CanvasProjectView } from './CanvasProjectView';

type Props = {
  canvas: CanvasController;
  browsedProjectId: LibraryProjectId | null;
  onLeaveProject: () => void;
};

/** The window over the chat: the active tab, or only a project's files when there is no tab. */
export function CanvasWindow({ canvas, browsedProjectId, onLeaveProject }: Props) {
  const text = useIosUiCopy(canvasTexts);
  const chatId = useStore(canvas.state, (state) => state.chatId);
  const artifact = useStore(canvas.state, ({ workspace }) => activeTabOf(workspace));
  const isMaximized = useStore(canvas.state, ({ workspace }) => workspace.isMaximized);
  const isOpen = useStore(canvas.state, ({ workspace }) => workspace.isOpen);
  const visible = useTurnToOpen(isOpen, { isUnasked: true });
  useEffect(() => {
    if (visible) haptics.mediumImpact();
  }, [visible]);
  const isShown = use(ScreenOnTop) && visible;
  useEffect(() => (isShown ? closeOnBack() : undefined), [isShown]);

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
        <Surface reachesDown={!isMaximized}>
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
      <Surface reachesDown>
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
  /** Its content keeps clear of the phone's lower edge by itself. */
  reachesDown: boolean;
}>;

/** With insets of its own, since the sheet begins below the status bar on iOS. */
const Surface = (props: SurfaceProps) => (
  <SafeAreaProvider>
    <Content {...props} />
  </SafeAreaProvider>
);

function Content({ reachesDown, children }: SurfaceProps) {
  const { colors, colorMode } = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  const edges = {
    paddingTop: top,
    paddingBottom: reachesDown ? 0 : bottom,
    backgroundColor: colors.background,
  };
  return (
    <PortalHost>
      <AppStatusBar style={colorMode === 'dark' ? 'light' : 'dark'} />
      {/* It may come unasked: with the focus on its first button, the next space would close it. */}
      <View {...useSurfaceFocus(true)} style={[styles.fill, edges]}>
        {children}
      </View>
    </PortalHost>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
