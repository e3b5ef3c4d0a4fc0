import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import { Pressable, StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { markdownTexts } from '@/markdown/markdownTexts.copy';
import { DynamicText } from '@/theme/DynamicText';
import { useTheme } from '@/theme/ThemeProvider';
import { useSurfaceTypography } from '@/theme/useSurfaceTypography';

type ThreadDisclosureProps = {
  label: string;
  actionLabel?: string;
  expanded: boolean;
  onToggle: () => void;
  /** "plain" is as wide as its text; "attached" closes the block above it along its whole width. */
  look: 'plain' | 'attached';
};

/** The line that opens and closes a part of a reply. */
export function ThreadDisclosure({ label, actionLabel, expanded, onToggle, look }: ThreadDisclosureProps) {
  const { colors } = useTheme();
  const text = useIosUiCopy(markdownTexts);
  const type = useSurfaceTypography(typography);
  const isAttached = look === 'attached';
  const Chevron = expanded ? ChevronUp : ChevronDown;

  return (
    <Pressable
      role="button"
      aria-expanded={expanded}
      aria-label={`${text(expanded ? 'Collapse' : 'Expand')} ${label}`}
      onPress={onToggle}
      style={({ pressed }) => [
        styles.line,
        isAttached ? [styles.attached, { borderTopColor: colors.border }] : styles.plain,
        pressed && styles.pressed,
      ]}
    >
      <DynamicText numberOfLines={1} style={[styles.label, type.meta, { color: colors.disabledForeground }]}>
        {label}
      </DynamicText>
      {isAttached && <View style={styles.space} />}
      {actionLabel ? (
        <DynamicText style={[type.metaStrong, { color: colors.primary }]}>{actionLabel}</DynamicText>
      ) : null}
      <Chevron size={isAttached ? 14 : 11} color={actionLabel ? colors.primary : colors.disabledForeground} />
    </Pressable>
  );
}

const typography = {
  meta: { fontSize: 11.5, lineHeight: 16 },
  metaStrong: { fontSize: 11.5, lineHeight: 16, fontWeight: '600' },
} as const;

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center' },
  plain: { alignSelf: 'flex-start', maxWidth: '100%', gap: 4, paddingVertical: 4 },
  attached: { gap: 8, paddingHorizontal: 14, paddingVertical: 10, borderTopWidth: StyleSheet.hairlineWidth },
  pressed: { opacity: 0.6 },
  label: { flexShrink: 1 },
  space: { flex: 1 },
});
