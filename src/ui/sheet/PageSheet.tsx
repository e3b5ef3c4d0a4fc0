import X from 'lucide-react-native/icons/x';
import { createContext, type PropsWithChildren, type ReactNode, use } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { SafeAreaProvider, SafeAreaView } from 'react-native-safe-area-context';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '../controls/IconButton';
import { Text } from '../controls/Text';
import { askToDiscard } from '../dialog/askToDiscard';
import { KeyboardStage } from '../KeyboardStage';
import { useReduceMotion } from '../motion/useReduceMotion';
import { AppWindow } from '../overlay/AppWindow';
import { Row } from '../Row';
import { useUnsavedGuard } from './useUnsavedGuard';

type WindowProps = PropsWithChildren<{
  visible: boolean;
  title: string;
  onClose: () => void;
  /** It holds what would be lost: every way in which the user closes it asks first. "kept" as in a `SheetFrame`. */
  unsaved?: boolean | 'kept';
  /** The user has let go of what was unsaved. Called before `onClose`. */
  onDiscard?: () => void;
}>;

type HeaderProps = {
  title: string;
  description?: string;
  /** Stands before the close button. */
  action?: ReactNode;
  closeLabel: string;
};

/** The system's full-height sheet, which ends where the keyboard begins. A second one stands among its children. */
export const PageSheet = ({ children, ...props }: WindowProps & HeaderProps) => (
  <PageWindow {...props}>
    <PageHeader {...props} />
    {children}
  </PageWindow>
);

/** Closes the page as the user does. */
const DismissContext = createContext(() => {});

/** Without the header, for content that draws its own `PageHeader`. */
export function PageWindow({ visible, title, onClose, unsaved = false, onDiscard, children }: WindowProps) {
  const { colors } = useTheme();
  const discard = () => {
    onDiscard?.();
    onClose();
  };
  const dismiss = () => {
    Keyboard.dismiss();
    if (unsaved) askToDiscard(discard);
    else onClose();
  };
  useUnsavedGuard(visible && unsaved, title, { dismiss, discard });
  return (
    <AppWindow
      visible={visible}
      aria-label={title}
      animationType={useReduceMotion() ? 'none' : 'slide'}
      presentationStyle="pageSheet"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={dismiss}
    >
      {/* Its own, since the sheet starts below the status bar on iOS and under it elsewhere. */}
      <SafeAreaProvider style={{ backgroundColor: colors.background }}>
        <SafeAreaView style={styles.page}>
          <KeyboardStage bottomInsetApplied>
            <DismissContext value={dismiss}>{children}</DismissContext>
          </KeyboardStage>
        </SafeAreaView>
      </SafeAreaProvider>
    </AppWindow>
  );
}

export const PageHeader = ({ title, description, action, closeLabel }: HeaderProps) => (
  <View style={styles.header}>
    <Row gap={8}>
      <Text role="heading" size={25} weight="serif" align="start" style={styles.title}>
        {title}
      </Text>
      {action}
      <IconButton
        icon={X}
        label={closeLabel}
        size={36}
        iconSize={18}
        fill="muted"
        haptic="lightImpact"
        onPress={use(DismissContext)}
      />
    </Row>
    {description ? (
      <Text size={13} lineHeight={18} color="mutedForeground" align="start">
        {description}
      </Text>
    ) : null}
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, width: '100%', maxWidth: 640, alignSelf: 'center' },
  header: { gap: 4, paddingTop: 18, paddingBottom: 12, paddingHorizontal: 20 },
  title: { flex: 1 },
});
