import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import type { FollowUpSuggestion } from '@/chat/data/followUps';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Chip } from '@/ui/controls/Chip';
import { Text } from '@/ui/controls/Text';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { SideScroll } from '@/ui/SideScroll';
import { chipEntering } from './entrances';
import { getFollowUpCopy } from './followUps.copy';

export type FollowUpSuggestionsProps = {
  suggestions: FollowUpSuggestion[];
  isLoading: boolean;
  onAction: (suggestion: FollowUpSuggestion) => void;
};

const MOST = 8;

/** What the user may say next, under the last reply. */
export function FollowUpSuggestions({ suggestions, isLoading, onAction }: FollowUpSuggestionsProps) {
  const { colors } = useTheme();
  const copy = useCopy(getFollowUpCopy);
  if (suggestions.length === 0 && !isLoading) return null;

  return (
    <View style={[styles.section, { borderTopColor: colors.border }]}>
      {isLoading && (
        <View style={styles.caption}>
          <Text size={12} weight="medium" color="mutedForeground">
            {copy.suggestions}
          </Text>
          {suggestions.length === 0 && <ActivityIndicator color={colors.mutedForeground} />}
        </View>
      )}
      {suggestions.length > 0 && (
        <SideScroll inset={20} contentContainerStyle={styles.chips}>
          {suggestions.slice(0, MOST).map((suggestion, index) => (
            <SuggestionChip
              key={suggestion.id}
              suggestion={suggestion}
              index={index}
              fallbackLabel={copy.suggestion}
              onPress={onAction}
            />
          ))}
        </SideScroll>
      )}
    </View>
  );
}

type SuggestionChipProps = {
  suggestion: FollowUpSuggestion;
  index: number;
  fallbackLabel: string;
  onPress: (suggestion: FollowUpSuggestion) => void;
};

function SuggestionChip({ suggestion, index, fallbackLabel, onPress }: SuggestionChipProps) {
  const { colors } = useTheme();
  const isMotionReduced = useReduceMotion();
  const isForTheComposer = suggestion.type === 'fill';
  const look = isForTheComposer
    ? { backgroundColor: withAlpha(colors.muted, 0.4), borderColor: colors.border }
    : { backgroundColor: withAlpha(colors.primary, 0.08), borderColor: withAlpha(colors.primary, 0.3) };

  return (
    <Animated.View entering={chipEntering(80 * index, isMotionReduced)}>
      <Chip
        label={resolveLabel(suggestion, fallbackLabel)}
        textSize={14}
        weight="regular"
        color={isForTheComposer ? 'foreground' : 'primary'}
        numberOfLines={2}
        haptic="lightImpact"
        onPress={() => onPress(suggestion)}
        textStyle={styles.label}
        style={[styles.chip, look]}
      />
    </Animated.View>
  );
}

/** Some labels are mere punctuation. */
export function resolveLabel({ label = '', text }: FollowUpSuggestion, fallback: string): string {
  const short = label.trim();
  return (/[^?!.…]/.test(short) && short) || text.trim() || fallback;
}

const styles = StyleSheet.create({
  section: { gap: 10, marginTop: 8, paddingTop: 14, borderTopWidth: StyleSheet.hairlineWidth },
  caption: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  chips: { gap: 8 },
  chip: { flexGrow: 1, maxWidth: 200, minHeight: 44, paddingVertical: 8, borderRadius: 22 },
  label: { lineHeight: 19, textAlign: 'auto' },
});
