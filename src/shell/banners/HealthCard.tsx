/*
 * Draws the floating card that sums up the affected features and, when expanded, lists them one by
 * one. It keeps no state of its own: the parent owns the slide offset, the expanded flag and the
 * dismissal, and the card only reports presses. Colour, icon and title are derived from the
 * feature list on each render, so they follow each new report.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import X from 'lucide-react-native/icons/x';
import { Animated, LayoutAnimation, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useCopy } from '@/i18n/useCopy';
import { getMediaSystemCopy } from '@/media/mediaSystem.copy';
import { useNetworkStatus } from '@/services/useNetworkStatus';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { FeatureRow } from './FeatureRow';
import { healthColor } from './healthColors';
import { healthSubtitle, healthTitle } from './healthTexts';
import type { AffectedFeature } from './serviceHealth';

type Props = {
  affectedFeatures: AffectedFeature[];
  /**
   * Owned by the parent, which moves the card in and out by animating this value. It is added to
   * the card's `top` as a vertical shift, so 0 is the resting place.
   */
  offset: Animated.Value;
  expanded: boolean;
  onToggle: () => void;
  onDismiss: () => void;
};

/** The height of the offline banner, without the safe area. */
const OFFLINE_STRIP = 32;

/** Tells the user which features of the service have problems. */
export function HealthCard({ affectedFeatures, offset, expanded, onToggle, onDismiss }: Props) {
  // In light mode the card is plain white instead of the theme's card colour.
  const { colors, colorMode } = useTheme();
  const copy = useCopy(getMediaSystemCopy).serviceHealth;
  const insets = useSafeAreaInsets();
  // The connection decides how far down the card sits. With a top inset of 47 it begins at 47 + 8
  // = 55, and while the device is offline at 55 + 32 = 87, which leaves the offline strip visible.
  const { isConnected } = useNetworkStatus();

  // One outage is enough to give the whole card the outage colour and icon, even among several
  // slow features. An empty list, as after repeated failed checks, gives the milder look.
  const hasOutage = affectedFeatures.some(({ status }) => status === 'outage');
  const accent = healthColor(colorMode, hasOutage ? 'outage' : 'degraded');
  const title = healthTitle(affectedFeatures, copy);
  // With one feature or none, the card is only its title and the dismiss button. The subtitle, the
  // toggle and the rows need at least two.
  const severalFeatures = affectedFeatures.length > 1;
  const Icon = hasOutage ? CircleAlert : TriangleAlert;

  function toggle() {
    // This applies to the next layout change, so it has to come before the parent's state changes.
    // Otherwise the rows would appear without a transition.
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    onToggle();
  }

  return (
    <Animated.View
      style={[
        styles.card,
        {
          top: insets.top + 8 + (isConnected ? 0 : OFFLINE_STRIP),
          backgroundColor: colorMode === 'dark' ? colors.card : '#ffffff',
          borderTopColor: accent,
          transform: [{ translateY: offset }],
        },
      ]}
    >
      <View style={styles.row}>
        <Icon size={20} color={accent} />
        <View style={styles.texts}>
          {/* Only the title is an "alert", as this role would hide the card's buttons from screen readers. */}
          <Text
            role="alert"
            aria-label={copy.alertLabel.replace('{message}', title)}
            size={14}
            weight="semiBold"
          >
            {title}
          </Text>
          {severalFeatures && !expanded && (
            <Text size={12} color="mutedForeground">
              {healthSubtitle(affectedFeatures, copy)}
            </Text>
          )}
        </View>
        {severalFeatures && (
          <Button
            variant="plain"
            label={expanded ? copy.less : copy.more}
            trailingIcon={expanded ? ChevronUp : ChevronDown}
            textSize={13}
            weight="medium"
            color={accent}
            expanded={expanded}
            onPress={toggle}
            style={styles.toggle}
          />
        )}
        <IconButton
          icon={X}
          iconSize={18}
          color="mutedForeground"
          label={copy.dismissAlert}
          onPress={onDismiss}
        />
      </View>
      {severalFeatures &&
        expanded &&
        affectedFeatures.map((affected) => <FeatureRow key={affected.feature} affected={affected} />)}
    </Animated.View>
  );
}

/**
 * The automatic margins centre the card once `maxWidth` limits it. On a screen 1000 wide, 976
 * remain between the edges, the card takes 560 and each margin gets 208.
 */
const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    zIndex: 10,
    left: 12,
    right: 12,
    maxWidth: 560,
    marginHorizontal: 'auto',
    borderRadius: 16,
    borderTopWidth: 3,
    paddingLeft: 14,
    paddingVertical: 4,
    boxShadow: '0px 6px 24px rgba(0, 0, 0, 0.18)',
  },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 48, gap: 10 },
  texts: { flex: 1, gap: 1 },
  toggle: { gap: 2, paddingHorizontal: 0 },
});
