/*
 * Provides the common frame of the media settings sheets: a header, a scrolling body and a footer
 * with either a button or a notice. `SettingsSheet` sets up the sheet and hands everything else to
 * `Content`, which fills it. `SettingsNote` is a card that a sheet can place in the body.
 */
import Info from 'lucide-react-native/icons/info';
import type { PropsWithChildren } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { SheetHeader } from '@/ui/sheet/BottomSheet';
import { SheetFrame } from '@/ui/sheet/SheetFrame';
import { useSheetActions } from '@/ui/sheet/sheetActions';

/**
 * `SettingsSheet` itself doesn't take `model`, so each sheet picks it out before passing on the
 * rest.
 */
export type MediaSheetProps = { visible: boolean; model: ModelInfo | null | undefined; onClose: () => void };

/**
 * `onConfigChange` takes the whole config, so a caller that changes one field has to copy the
 * others.
 */
export type ConfigProps<Config> = { config: Config; onConfigChange: (config: Config) => void };

/**
 * The texts come from the caller, so this frame contains no wording of its own.
 */
type ContentProps = PropsWithChildren<{
  icon: IconComponent;
  texts: { title: string; close: string; generate: string; disabledByPolicy: string };
  /** If the organisation forbids this, a notice replaces the button. */
  isAllowed: boolean;
  /** Above this height, the settings scroll. */
  bodyHeight?: number;
}>;

/**
 * What `Content` needs, plus what only the frame uses. `model` is left out because nothing here
 * depends on it.
 */
type SheetProps = ContentProps & Omit<MediaSheetProps, 'model'> & { backdropColor?: string };

/**
 * The frame of the settings sheets for images, videos and music. Its button only closes the sheet: the user writes the
 * prompt in the composer.
 */
export function SettingsSheet({
  backdropColor = 'rgba(0, 0, 0, 0.5)',
  visible,
  onClose,
  ...content
}: SheetProps) {
  const { colors } = useTheme();
  // The hook renders the sheet again when the window changes, for example on rotation, so the
  // height limit stays current. In a window 800 high, the sheet can reach 0.84 × 800 = 672.
  const window = useWindowDimensions();
  return (
    <SheetFrame
      opensWithFade
      visible={visible}
      label={content.texts.title}
      backdropColor={backdropColor}
      onClose={onClose}
      style={{ maxHeight: 0.84 * window.height, backgroundColor: colors.background }}
    >
      <Content {...content} />
    </SheetFrame>
  );
}

/**
 * A component of its own, so that `useSheetActions` is called inside `SheetFrame` and not in the
 * component that renders the frame.
 */
function Content({ icon, texts, isAllowed, bodyHeight, children }: ContentProps) {
  const { colors } = useTheme();
  const { close } = useSheetActions();
  // Header and footer are outside the `ScrollView`, so they stay in place while the settings
  // scroll. Without `bodyHeight`, the body has no height limit of its own. With "handled", a tap
  // on an option counts even while the keyboard is open.
  return (
    <>
      <SheetHeader
        title={texts.title}
        icon={<Icon source={icon} size={20} color="primary" />}
        closeLabel={texts.close}
      />
      <ScrollView
        keyboardShouldPersistTaps="handled"
        bounces={false}
        style={[styles.body, { maxHeight: bodyHeight }]}
        contentContainerStyle={styles.sections}
      >
        {children}
      </ScrollView>
      {isAllowed ? (
        <Button label={texts.generate} icon={icon} size="large" onPress={close} style={styles.footer} />
      ) : (
        <View
          style={[styles.footer, styles.card, { backgroundColor: colors.card, borderColor: colors.border }]}
        >
          <Text size={14} color="mutedForeground" align="center">
            {texts.disabledByPolicy}
          </Text>
        </View>
      )}
    </>
  );
}

/**
 * The text takes the width that the icon leaves, so long notes wrap beside the icon.
 */
export function SettingsNote({ text }: { text: string }) {
  const { colors } = useTheme();
  return (
    <Row align="stretch" style={[styles.card, { backgroundColor: colors.card, borderColor: colors.border }]}>
      <View style={styles.info}>
        <Icon source={Info} size={16} color="mutedForeground" />
      </View>
      <Text size={13} lineHeight={20} color="mutedForeground" align="start" style={styles.wide}>
        {text}
      </Text>
    </Row>
  );
}

/**
 * `flexGrow: 0` stops the `ScrollView` from filling spare height, so the footer follows short
 * content directly. The padding in `info` centres the icon on the first line of the note: 2 above,
 * 16 for the icon and 2 below make up the line height of 20.
 */
const styles = StyleSheet.create({
  wide: { flex: 1 },
  body: { flexGrow: 0 },
  sections: { gap: 18, paddingHorizontal: 20, paddingBottom: 8 },
  footer: { marginHorizontal: 20, marginTop: 12 },
  card: { gap: 10, padding: 14, borderRadius: 12, borderWidth: StyleSheet.hairlineWidth },
  info: { paddingTop: 2 },
});
