import Check from 'lucide-react-native/icons/check';
import Sparkles from 'lucide-react-native/icons/sparkles';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { getCanvasReviewCopy } from '@/canvas/copy/canvasReview.copy';
import type { CanvasReviewSuggestion } from '@/canvas/data/edits/canvasUpdate';
import { rebaseReviewSuggestion } from '@/canvas/data/edits/rebase';
import { buildCanvasReviewSubtitle } from '@/canvas/data/panel/review';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { column } from '@/ui/column';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';

type Props = {
  suggestion: CanvasReviewSuggestion;
  currentCode: string;
  onAccept: () => void;
  onReject: () => void;
};

/** The user may edit while a suggestion waits, so it says all the while whether the two still fit. */
export function CanvasReviewBanner({ suggestion, currentCode, onAccept, onReject }: Props) {
  const { colors } = useTheme();
  const copy = useCopy(getCanvasReviewCopy);
  const { status } = rebaseReviewSuggestion(suggestion.baseCode, suggestion.newCode, currentCode);

  return (
    <View
      style={[
        styles.banner,
        { backgroundColor: withAlpha(colors.warning, 0.08), borderColor: withAlpha(colors.warning, 0.25) },
      ]}
    >
      <View style={[column, styles.content]}>
        <View style={styles.message}>
          <Sparkles size={16} color={colors.warning} style={styles.icon} />
          <View style={styles.texts}>
            <Text size={14} weight="semiBold" numberOfLines={1}>
              {copy.reviewApply}
            </Text>
            <Text size={12} lineHeight={17} color="mutedForeground" numberOfLines={2}>
              {buildCanvasReviewSubtitle(suggestion, status, copy)}
            </Text>
          </View>
        </View>
        <View style={styles.buttons}>
          <Button size="small" variant="outline" icon={X} label={copy.reject} onPress={onReject} />
          <Button
            size="small"
            icon={Check}
            label={copy.accept}
            disabled={status === 'conflict'}
            disabledOpacity={0.45}
            onPress={onAccept}
          />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: { paddingVertical: 10, borderBottomWidth: 1 },
  content: { gap: 8, paddingHorizontal: 16 },
  message: { flexDirection: 'row', gap: 10 },
  icon: { marginTop: 2 },
  texts: { flex: 1, gap: 2 },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 8 },
});
