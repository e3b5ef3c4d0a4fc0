/*
 * Shows one skill draft in two forms: a compact card for a list, and a reading view with the whole
 * body. Both put together the same heading, note and row of actions, and hand their props on to
 * them. Nothing here keeps state: the parent supplies the draft, the busy flag and the callbacks,
 * and decides which form is on screen.
 */
import Check from 'lucide-react-native/icons/check';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import Pencil from 'lucide-react-native/icons/pencil';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { getComposerSkillsCopy } from '../composerSkills.copy';
import type { SkillRecord } from '../data/skillRecord';

export type DraftProps = {
  draft: SkillRecord;
  /** The name of the installed skill that the draft would change. */
  revises: string | null;
  /**
   * Disables the save, discard and review buttons. The back button ignores it, so the user can
   * leave the review while a request runs.
   */
  busy: boolean;
  onSave: () => void;
  onDiscard: () => void;
};

/**
 * `onReview` is taken out of the props so that only `Actions` gets it. The card cuts the
 * description to two lines and leaves out the body.
 */
export function SkillDraftRow({ onReview, ...props }: DraftProps & { onReview: () => void }) {
  const { warning } = useTheme().colors;
  const { description } = props.draft;
  return (
    <View
      style={[
        styles.card,
        { backgroundColor: withAlpha(warning, 0.1), borderColor: withAlpha(warning, 0.5) },
      ]}
    >
      <Heading {...props} />
      {description ? (
        <Text size={13} lineHeight={18} align="start" numberOfLines={2}>
          {description}
        </Text>
      ) : null}
      <Note {...props} />
      <Actions {...props} onReview={onReview} />
    </View>
  );
}

/**
 * `Actions` gets no `onReview` here, so its review button is absent. Only the description and body
 * scroll. The heading, note and buttons are outside the scroll view.
 */
export function SkillDraftReview({ onBack, ...props }: DraftProps & { onBack: () => void }) {
  const { colors } = useTheme();
  const copy = useCopy(getComposerSkillsCopy);
  const { description, body } = props.draft;
  return (
    <View style={styles.review}>
      <Row>
        <Button
          variant="plain"
          size="small"
          icon={ChevronLeft}
          label={copy.back}
          onPress={onBack}
          style={styles.back}
        />
      </Row>
      <Heading {...props} />
      <Note {...props} />
      <ScrollView
        tabIndex={0}
        style={[styles.reading, { backgroundColor: colors.inputSurface }]}
        contentContainerStyle={styles.readingTexts}
      >
        {description ? (
          <Text size={14} lineHeight={20} weight="medium">
            {description}
          </Text>
        ) : null}
        {body ? (
          <Text selectable size={13} lineHeight={20}>
            {body}
          </Text>
        ) : null}
      </ScrollView>
      <Actions {...props} />
    </View>
  );
}

/**
 * A draft can revise a skill and still get the draft badge: `revises` is null if the catalogue has
 * no such skill, or one without a name.
 */
function Heading({ draft, revises }: DraftProps) {
  const { warning } = useTheme().colors;
  const copy = useCopy(getComposerSkillsCopy);
  return (
    <Row gap={8}>
      <Text weight="semiBold" numberOfLines={1} style={styles.name}>
        {draft.name}
      </Text>
      <Text
        size={10}
        weight="bold"
        color="warningForeground"
        style={[styles.badge, { backgroundColor: warning }]}
      >
        {revises ? copy.editBadge : copy.draftBadge}
      </Text>
    </Row>
  );
}

function Note({ revises }: DraftProps) {
  const copy = useCopy(getComposerSkillsCopy);
  return (
    <Text size={12} lineHeight={17} color="mutedForeground" align="start">
      {revises ? copy.revises(revises) : copy.notInUse}
    </Text>
  );
}

/**
 * A missing `onReview` means that the draft is already under review.
 */
function Actions({ busy, onReview, onSave, onDiscard }: DraftProps & { onReview?: () => void }) {
  const copy = useCopy(getComposerSkillsCopy);
  // Spread first into each button, so a button's own props would win. `as const` keeps `size` the
  // literal 'small' instead of widening it to string.
  const button = { size: 'small', pill: true, disabled: busy } as const;
  return (
    <Row gap={8} style={styles.actions}>
      {onReview && (
        <Button {...button} variant="outline" icon={Pencil} label={copy.review} onPress={onReview} />
      )}
      <Button {...button} icon={Check} label={copy.save} onPress={onSave} />
      <Button
        {...button}
        variant="plain"
        color="mutedForeground"
        label={copy.discard}
        onPress={onDiscard}
        style={styles.discard}
      />
    </Row>
  );
}

/**
 * The reading area is as high as its text up to 320, then scrolls, and may shrink further in a low
 * sheet. The automatic start margin of `discard` pushes that button to the far end of the row,
 * apart from save.
 */
const styles = StyleSheet.create({
  card: {
    gap: 6,
    padding: 12,
    borderRadius: 16,
    borderWidth: StyleSheet.hairlineWidth,
  },
  review: { flexShrink: 1, gap: 8, paddingHorizontal: 12 },
  back: { paddingHorizontal: 0, gap: 2 },
  reading: { maxHeight: 320, flexGrow: 0, flexShrink: 1, borderRadius: 14 },
  readingTexts: { gap: 10, padding: 14 },
  name: { flexShrink: 1 },
  badge: {
    paddingHorizontal: 7,
    paddingVertical: 2,
    borderRadius: 6,
    overflow: 'hidden',
    textTransform: 'uppercase',
  },
  actions: { flexWrap: 'wrap', marginTop: 6 },
  discard: { marginStart: 'auto', paddingHorizontal: 6 },
});
