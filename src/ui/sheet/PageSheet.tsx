import X from 'lucide-react-native/icons/x';
import { createContext, type PropsWithChildren, type ReactNode, use } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { SafeAreaProvider, SafeAreaView } from 'react-native-safe-area-context';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '../controls/IconButton';
import { Text } from '../controls/Text';
import { askToDiscard } from '../dialog/askToDiscard';
import { KeyboardAwareView } from '../KeyboardAwareView';
import { useReduceMotion } from '../motion/useReduceMotion';
import { AppWindow } from '../overlay/AppWindow';
import { Row } from '../Row';
import { useUnsavedSheetGuard } from './useUnsavedSheetGuard';

type WindowProps = PropsWithChildren<{
  visible: boolean;
  title: string;
  onClose: () => void;
  /**
   * Whether closing the sheet would lose content, so that the user is asked first. With "storedOnDevice", closing the
   * browser's page asks nothing.
   */
  unsaved?: boolean | 'storedOnDevice';
  /** Called before `onClose` if the user has discarded the unsaved content. */
  onDiscard?: () => void;
}>;

type HeaderProps = {
  title: string;
  description?: string;
  /** Shown before the close button. */
  action?: ReactNode;
  closeLabel: string;
};

/** A full-height sheet, which ends where the keyboard begins. A second one above it must be among its children. */
export const PageSheet = ({ children, ...props }: WindowProps & HeaderProps) => (
  <PageWindow {...props}>
    <PageHeader {...props} />
    {children}
  </PageWindow>
);

/** Closes the sheet, or first asks if it has unsaved content. */
const DismissContext = createContext(() => {});

/** The sheet without its header, for content that renders its own `PageHeader`. */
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
  useUnsavedSheetGuard(visible && unsaved, title, { dismiss, discard });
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
      {/* The sheet starts below the status bar on iOS, and behind it on Android. */}
      <SafeAreaProvider style={{ backgroundColor: colors.background }}>
        <SafeAreaView style={styles.page}>
          <KeyboardAwareView bottomInsetApplied>
            <DismissContext value={dismiss}>{children}</DismissContext>
          </KeyboardAwareView>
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
