import { type PropsWithChildren, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import { activeTabOf } from '@/canvas/data/workspace/canvasWorkspace';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { useIosUiCopy } from '@/i18n/uiText';
import { useStore } from '@/services/createStore';
import { useSurfaceFocus } from '@/services/device/input/surfaceFocus';
import { haptics } from '@/services/device/system/haptics';
import { useTheme } from '@/theme/ThemeProvider';
import { AppStatusBar } from '@/ui/AppStatusBar';
import { AppWindow } from '@/ui/overlay/AppWindow';
import { PortalHost } from '@/ui/overlay/Portal';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { CanvasPanel } from './CanvasPanel';
import { CanvasProjectView } from './CanvasProjectView';

type Props = {
  visible: boolean;
  canvas: CanvasController;
  browsedProjectId: string | null;
  onLeaveProject: () => void;
};

/** The window over the chat: the active tab, or only a project's files when there is no tab. */
export function CanvasWindow({ visible, canvas, browsedProjectId, onLeaveProject }: Props) {
  const text = useIosUiCopy(canvasTexts);
  const { top, bottom } = useSafeAreaInsets();
  const chatId = useStore(canvas.state, (state) => state.chatId);
  const artifact = useStore(canvas.state, ({ workspace }) => activeTabOf(workspace));
  const isMaximized = useStore(canvas.state, ({ workspace }) => workspace.isMaximized);
  useEffect(() => {
    if (visible) haptics.mediumImpact();
  }, [visible]);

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
        <Surface paddingTop={top} paddingBottom={isMaximized ? bottom : 0}>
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
      <Surface paddingTop={top} paddingBottom={0}>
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

function Surface({ children, ...padding }: PropsWithChildren<{ paddingTop: number; paddingBottom: number }>) {
  const { colors, colorMode } = useTheme();
  return (
    <PortalHost>
      <AppStatusBar style={colorMode === 'dark' ? 'light' : 'dark'} />
      {/* It may come unasked: with the focus on its first button, the next space would close it. */}
      <View {...useSurfaceFocus(true)} style={[styles.fill, padding, { backgroundColor: colors.background }]}>
        {children}
      </View>
    </PortalHost>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
