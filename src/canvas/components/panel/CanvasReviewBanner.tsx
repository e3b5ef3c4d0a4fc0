/*
 * Shows a suggested change above the document with buttons to accept or reject it. How well the
 * suggestion fits is worked out from the current code on each render, and this decides both the
 * subtitle and whether accepting is possible. The layout shrinks to one row with icon buttons when
 * there is little height, while the actions stay the same.
 */
import Check from 'lucide-react-native/icons/check';
import Sparkles from 'lucide-react-native/icons/sparkles';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { getCanvasReviewCopy } from '@/canvas/copy/canvasReview.copy';
import type { CanvasReviewSuggestion } from '@/canvas/data/edits/canvasUpdate';
import { buildCanvasReviewSubtitle, fitSuggestion } from '@/canvas/data/panel/review';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { centredColumn } from '@/ui/centredColumn';
import { Button } from '@/ui/controls/Button';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { useIsKeyboardOpen } from '@/ui/hooks/useIsKeyboardOpen';

type Props = {
  suggestion: CanvasReviewSuggestion;
  /**
   * Must be the document's present code, not the code the suggestion was made for, or the status
   * would miss later edits.
   */
  currentCode: string;
  onAccept: () => void;
  onReject: () => void;
};

/** A phone in landscape is lower than this. */
const LOW_SCREEN_HEIGHT = 500;

/** Offers a suggestion of the assistant, and shows whether it still fits the document. */
export function CanvasReviewBanner({ suggestion, currentCode, onAccept, onReject }: Props) {
  const { colors } = useTheme();
  const copy = useCopy(getCanvasReviewCopy);
  // Calculated anew instead of stored, so an edit made while the banner is open can disable the
  // accept button or enable it again.
  const { status, canAccept } = fitSuggestion(suggestion, currentCode);
  const { height } = useWindowDimensions();
  // The hook stands first on purpose: after `||` it would be skipped on a low window, and React
  // needs the same hooks on each render. A window 390 high is low by itself; one 844 high becomes
  // low when the keyboard opens.
  const isScreenLow = useIsKeyboardOpen() || height < LOW_SCREEN_HEIGHT;
  // `reject` and `accept` hold the props that `IconButton` and `Button` share. Both layouts spread
  // them, so label, handler and disabled state can't differ between the two.
  const reject = { icon: X, label: copy.reject, onPress: onReject };
  const accept = {
    icon: Check,
    label: copy.accept,
    disabled: !canAccept,
    disabledOpacity: 0.45,
    onPress: onAccept,
  };

  return (
    <View
      style={[
        styles.banner,
        { backgroundColor: withAlpha(colors.warning, 0.08), borderColor: withAlpha(colors.warning, 0.25) },
      ]}
    >
      <View style={[centredColumn, isScreenLow ? styles.low : styles.high]}>
        <View style={[styles.message, isScreenLow && styles.grow]}>
          {!isScreenLow && <Sparkles size={16} color={colors.warning} style={styles.icon} />}
          <View style={[styles.texts, styles.grow]}>
            {!isScreenLow && (
              <Text size={14} weight="semiBold" numberOfLines={1}>
                {copy.reviewApply}
              </Text>
            )}
            <Text size={12} lineHeight={17} color="mutedForeground" numberOfLines={2}>
              {buildCanvasReviewSubtitle(suggestion, status, copy)}
            </Text>
          </View>
        </View>
        {isScreenLow ? (
          <>
            <IconButton {...reject} />
            <IconButton {...accept} color="primary" />
          </>
        ) : (
          <View style={styles.buttons}>
            <Button {...reject} size="small" variant="outline" />
            <Button {...accept} size="small" />
          </View>
        )}
      </View>
    </View>
  );
}

/**
 * `low` puts the message and buttons side by side, where `grow` gives the message the width the
 * buttons leave. `high` stacks them.
 */
const styles = StyleSheet.create({
  banner: { borderBottomWidth: 1 },
  // A single row, to leave room for writing.
  low: { flexDirection: 'row', alignItems: 'center', paddingStart: 16, paddingEnd: 8 },
  high: { gap: 8, paddingHorizontal: 16, paddingVertical: 10 },
  message: { flexDirection: 'row', gap: 10 },
  icon: { marginTop: 2 },
  texts: { gap: 2 },
  grow: { flex: 1 },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 8 },
});
