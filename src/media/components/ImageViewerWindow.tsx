/*
 * Shows its children, normally a picture, in a full-screen overlay with a close button, the
 * caller's actions and, if known, the source's domain. It holds no state of its own: the overlay
 * is visible for as long as this component is mounted, and the close button, the overlay's close
 * request and the screen reader's escape gesture all call the same `onClose`. The caller must then
 * remove it.
 */
import Globe from 'lucide-react-native/icons/globe';
import X from 'lucide-react-native/icons/x';
import type { ComponentType, PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { OverlayWindow } from '@/ui/overlay/OverlayWindow';
import { ZoomableImageViewport } from '@/ui/pictures/ZoomableImageViewport';
import { SheetFade } from '@/ui/sheet/SheetFade';

export type ViewerAction = {
  /**
   * Also serves as the React key of the button, so the actions of one viewer need different
   * labels.
   */
  label: string;
  icon: ComponentType<{ size?: number; color?: string }>;
  /**
   * Taken out of the spread below, because the button knows it as `busy`.
   */
  isBusy?: boolean;
  onPress: () => void;
};

export type ImageViewerProps = PropsWithChildren<{
  label: string;
  actions: ViewerAction[];
  /** The site from which the image comes. */
  domain?: string | null;
  onClose: () => void;
}>;

/**
 * Fixed instead of taken from the theme, since the backdrop is almost black in light and dark mode
 * alike.
 */
const WHITE = '#ffffff';

/** Shows an image on the full screen, where the user can zoom in. */
export function ImageViewerWindow({ label, actions, domain, onClose, children }: ImageViewerProps) {
  const copy = useCopy(getChatSecondaryCopy);
  // Each inset is used with a minimum. A top inset of 47 puts the bar at 47, while an inset of 0
  // puts it at 12. The domain keeps at least 16 from the bottom in the same way.
  const insets = useSafeAreaInsets();
  const closeLabel = copy.text('media.closeFullscreen');

  return (
    <OverlayWindow visible label={label} onRequestClose={onClose}>
      <SheetFade>
        <View accessibilityViewIsModal onAccessibilityEscape={onClose} style={styles.window}>
          <View style={[styles.bar, { top: Math.max(insets.top, 12) }]}>
            <IconButton {...overPicture} label={closeLabel} icon={X} onPress={onClose} />
            <View style={styles.actions}>
              {actions.map(({ isBusy, ...action }) => (
                <IconButton key={action.label} {...overPicture} {...action} busy={isBusy} />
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

/**
 * Spread before a button's own props, so those win if both set the same one.
 */
const overPicture = { iconSize: 22, color: WHITE, fill: 'rgba(255, 255, 255, 0.14)' };

/**
 * The bar comes before the viewport in the tree, so without its `zIndex` the picture would be
 * drawn over the buttons. The domain comes after the viewport and needs none.
 */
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
