/*
 * Shows one drafted skill as a tinted bar with two separate actions: pressing the name area calls
 * `onReview`, and the button calls `onSave`. The bar keeps no state of its own, so the parent
 * decides which draft appears, when saving is in progress and when the bar goes away.
 */
import Check from 'lucide-react-native/icons/check';
import GraduationCap from 'lucide-react-native/icons/graduation-cap';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { getComposerSkillsCopy } from '../composerSkills.copy';
import type { SkillRecord } from '../data/skillRecord';

type Props = {
  draft: SkillRecord;
  extraCount: number;
  /**
   * Disables only the save button, which prevents a second save while one is running. The draft
   * can still be reviewed.
   */
  busy: boolean;
  onSave: () => void;
  onReview: () => void;
};

/** Offers to save the newest skill that the assistant has drafted. `extraCount`: how many others wait. */
export function SkillDraftBar({ draft, extraCount, busy, onSave, onReview }: Props) {
  // Formats the count for the user's language. With two others waiting, the title is the draft's
  // name followed by '· +2'; with none, it is the name alone.
  const { formatNumber } = useLocalization();
  const { warning } = useTheme().colors;
  const copy = useCopy(getComposerSkillsCopy);
  return (
    <Row
      gap={8}
      style={[
        styles.bar,
        { backgroundColor: withAlpha(warning, 0.14), borderColor: withAlpha(warning, 0.5) },
      ]}
    >
      <Pressable
        accessibilityLabel={copy.review}
        accessibilityHint={draft.name}
        onPress={onReview}
        style={styles.fill}
      >
        <Row gap={10}>
          <Icon source={GraduationCap} size={20} color="warning" />
          <View style={styles.fill}>
            <Text size={10} weight="semiBold" color="mutedForeground" align="start" style={styles.caption}>
              {copy.waiting}
            </Text>
            <Text size={14} weight="semiBold" align="start" numberOfLines={1}>
              {extraCount > 0 ? `${draft.name} · +${formatNumber(extraCount)}` : draft.name}
            </Text>
          </View>
        </Row>
      </Pressable>
      <Button size="small" pill icon={Check} label={copy.save} disabled={busy} onPress={onSave} />
    </Row>
  );
}

/**
 * `fill` is used twice: the review area takes the width that the button leaves, and the text
 * column takes what the icon leaves. A long name is therefore cut to one line and doesn't push the
 * button out.
 */
const styles = StyleSheet.create({
  bar: {
    marginHorizontal: 12,
    marginTop: 8,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 16,
    borderWidth: StyleSheet.hairlineWidth,
  },
  fill: { flex: 1 },
  caption: { textTransform: 'uppercase', letterSpacing: 0.6 },
});
