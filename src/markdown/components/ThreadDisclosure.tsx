/*
 * Draws a pressable row with a label, an optional action text and a chevron. It keeps no state of
 * its own: the caller passes `expanded` and is expected to change it when `onToggle` runs. That
 * one flag selects the chevron, the verb in the spoken name and the state reported to
 * accessibility services.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import { StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { markdownTexts } from '@/markdown/markdownTexts.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';

type ThreadDisclosureProps = {
  /**
   * Cut off after one line on screen, but part of the spoken name in full.
   */
  label: string;
  /** A text before the chevron, such as "Expand". */
  actionLabel?: string;
  expanded: boolean;
  onToggle: () => void;
  /** "plain" is as wide as its text. "attached" is the bottom row of the block above it. */
  look: 'plain' | 'attached';
};

/** A row that expands and collapses a part of a conversation. */
export function ThreadDisclosure({ label, actionLabel, expanded, onToggle, look }: ThreadDisclosureProps) {
  const { colors } = useTheme();
  const text = useIosUiCopy(markdownTexts);
  // An attached row gets a top border, a larger chevron and a flexible space, which pushes the
  // action and chevron to the far edge.
  const isAttached = look === 'attached';
  const Chevron = expanded ? ChevronUp : ChevronDown;

  return (
    <Pressable
      expanded={expanded}
      accessibilityLabel={`${text(expanded ? 'Collapse' : 'Expand')} ${label}`}
      onPress={onToggle}
      style={[styles.line, isAttached ? [styles.attached, { borderTopColor: colors.border }] : styles.plain]}
    >
      <Text
        selectable={false}
        numberOfLines={1}
        size={11.5}
        lineHeight={16}
        color="disabledForeground"
        style={styles.label}
      >
        {label}
      </Text>
      {isAttached && <View style={styles.space} />}
      {actionLabel ? (
        <Text selectable={false} size={11.5} lineHeight={16} weight="semiBold" color="primary">
          {actionLabel}
        </Text>
      ) : null}
      <Chevron size={isAttached ? 14 : 11} color={actionLabel ? colors.primary : colors.disabledForeground} />
    </Pressable>
  );
}

/**
 * The label may shrink, so a long one gives way to the action and the chevron instead of pushing
 * them out.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center' },
  plain: { alignSelf: 'flex-start', maxWidth: '100%', gap: 4, paddingVertical: 4 },
  attached: { gap: 8, paddingHorizontal: 14, paddingVertical: 10, borderTopWidth: StyleSheet.hairlineWidth },
  label: { flexShrink: 1 },
  space: { flex: 1 },
});
