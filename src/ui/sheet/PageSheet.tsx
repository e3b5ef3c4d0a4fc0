import X from 'lucide-react-native/icons/x';
import type { PropsWithChildren, ReactNode } from 'react';
import { Modal, StyleSheet, View } from 'react-native';
import { SafeAreaProvider, SafeAreaView } from 'react-native-safe-area-context';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '../controls/IconButton';
import { Text } from '../controls/Text';
import { KeyboardStage } from '../KeyboardStage';
import { useReduceMotion } from '../motion/useReduceMotion';
import { Row } from '../Row';

type WindowProps = PropsWithChildren<{ visible: boolean; title: string; onClose: () => void }>;

type HeaderProps = {
  title: string;
  description?: string;
  /** Stands before the close button. */
  action?: ReactNode;
  closeLabel: string;
  onClose: () => void;
};

/** The system's full-height sheet, which ends where the keyboard begins. A second one stands among its children. */
export const PageSheet = ({ visible, children, ...header }: WindowProps & HeaderProps) => (
  <PageWindow visible={visible} title={header.title} onClose={header.onClose}>
    <PageHeader {...header} />
    {children}
  </PageWindow>
);

/** Without the header, for content that draws its own `PageHeader`. */
export function PageWindow({ visible, title, onClose, children }: WindowProps) {
  const { colors } = useTheme();
  return (
    <Modal
      visible={visible}
      aria-label={title}
      animationType={useReduceMotion() ? 'none' : 'slide'}
      presentationStyle="pageSheet"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
    >
      {/* Its own, since the sheet starts below the status bar on iOS and under it elsewhere. */}
      <SafeAreaProvider style={{ backgroundColor: colors.background }}>
        <KeyboardStage>
          <SafeAreaView style={styles.page}>{children}</SafeAreaView>
        </KeyboardStage>
      </SafeAreaProvider>
    </Modal>
  );
}

export const PageHeader = ({ title, description, action, closeLabel, onClose }: HeaderProps) => (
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
        onPress={onClose}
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
