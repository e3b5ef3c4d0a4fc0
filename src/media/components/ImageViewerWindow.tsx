import Globe from 'lucide-react-native/icons/globe';
import X from 'lucide-react-native/icons/x';
import type { ComponentType, PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { OverlayWindow } from '@/ui/overlay/OverlayWindow';
import { ZoomableImageViewport } from '@/ui/pictures/ZoomableImageViewport';
import { SheetFade } from '@/ui/sheet/SheetFade';

export type ViewerAction = {
  label: string;
  icon: ComponentType<{ size?: number; color?: string }>;
  isBusy?: boolean;
  onPress: () => void;
};

export type ImageViewerProps = PropsWithChildren<{
  label: string;
  actions: ViewerAction[];
  /** The site that the image comes from. */
  domain?: string | null;
  onClose: () => void;
}>;

const WHITE = '#ffffff';

/** One image over the whole screen, to look at closely. */
export function ImageViewerWindow({ label, actions, domain, onClose, children }: ImageViewerProps) {
  const { locale } = useLocalization();
  const insets = useSafeAreaInsets();
  const closeLabel = getChatSecondaryCopy(locale).text('media.closeFullscreen');

  return (
    <OverlayWindow visible label={label} onRequestClose={onClose}>
      <SheetFade>
        <View accessibilityViewIsModal onAccessibilityEscape={onClose} style={styles.window}>
          <View style={[styles.bar, { top: Math.max(insets.top, 12) }]}>
            <ViewerButton label={closeLabel} icon={X} onPress={onClose} />
            <View style={styles.actions}>
              {actions.map((action) => (
                <ViewerButton key={action.label} {...action} />
              ))}
            </View>
          </View>
          <ZoomableImageViewport style={styles.viewport}>{children}</ZoomableImageViewport>
          {domain ? (
            <View style={[styles.domain, { bottom: Math.max(insets.bottom, 16) }]}>
              <Globe size={13} color={WHITE} />
              <Text size={13} weight="medium" color={WHITE} scaled={false}>
                {domain}
              </Text>
            </View>
          ) : null}
        </View>
      </SheetFade>
    </OverlayWindow>
  );
}

const ViewerButton = ({ label, icon: Icon, isBusy = false, onPress }: ViewerAction) => (
  <Pressable
    accessibilityLabel={label}
    busy={isBusy}
    disabled={isBusy}
    onPress={onPress}
    disabledOpacity={1}
    style={styles.button}
  >
    {isBusy ? <ActivityIndicator color={WHITE} /> : <Icon size={22} color={WHITE} />}
  </Pressable>
);

const styles = StyleSheet.create({
  window: { flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.95)' },
  bar: {
    position: 'absolute',
    left: 12,
    right: 12,
    zIndex: 1,
    flexDirection: 'row',
    justifyContent: 'space-between',
  },
  actions: { flexDirection: 'row', gap: 8 },
  button: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: 'rgba(255, 255, 255, 0.14)',
  },
  viewport: { marginTop: 100 },
  domain: {
    position: 'absolute',
    left: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    paddingVertical: 6,
    borderRadius: 999,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
});
