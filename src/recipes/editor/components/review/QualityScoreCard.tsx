/*
 * Shows a prompt's score out of 5 as a rating label, a number, stars and a bar, followed by tips
 * that can be unfolded. Everything but the tips is derived from the one score prop, with different
 * rounding: label and stars use the nearest whole number, the text one decimal, and the bar the
 * exact value. The card does no scoring itself; the only state is whether the tips are open.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import Lightbulb from 'lucide-react-native/icons/lightbulb';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Star from 'lucide-react-native/icons/star';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';
import { useCopy } from '@/i18n/useCopy';
import { useEditorTexts } from '@/recipes/editor/data/editorTexts';
import { backgroundGradient } from '@/theme/backgroundGradient';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Card } from '@/ui/Card';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Divider } from '@/ui/Divider';
import { Dot } from '@/ui/Dot';
import { IconTile } from '@/ui/IconTile';
import { Row } from '@/ui/Row';
import { AMBER, layout, Note, TitleAndDescription } from '../editorParts';

/** For the scores 1 to 5. */
const RATINGS = [
  { color: '#ef4444', label: 'components.needsWork' },
  { color: '#f97316', label: 'components.basic' },
  { color: AMBER, label: 'components.good' },
  { color: '#84cc16', label: 'components.veryGood' },
  { color: '#22c55e', label: 'components.excellent' },
] as const;

/**
 * Built once for the module because it depends on neither the score nor the theme. It runs from
 * the lowest rating's red through amber to the highest rating's green.
 */
const SPECTRUM = backgroundGradient(`linear-gradient(to right, #ef4444, ${AMBER}, #22c55e)`);

/** Rates a recipe's prompt, with tips that would improve it. */
export function QualityScoreCard({ score, tips }: { score: number; tips: string[] }) {
  const { text } = useEditorTexts();
  const { inOwnDigits } = useLocalization();
  const { perfectPrompt } = useCopy(getIosSecondarySurfacesCopy).recipe;
  const { colors } = useTheme();
  // Shared by the star row and the rating, so the number of filled stars matches the label. A
  // score of 3.4 fills three stars, and 3.5 fills four.
  const stars = Math.round(score);
  // Ratings are indexed from 0, hence the minus 1: 3.4 rounds to 3 and takes index 2, the amber
  // "good". Values above 5 are capped at the last entry. A score of 0 gives index -1, which finds
  // nothing and falls back to the lowest rating.
  const { color, label } = RATINGS[Math.min(stars, 5) - 1] ?? RATINGS[0];

  // The bar gets 20% per point, so 3.4 fills 68%, and a negative score is held at 0%. The closing
  // message tests the unrounded score: 4.46 reads as 4.5/5 but stays below the 4.5 threshold, so
  // it shows four stars and no message.
  return (
    <Card style={layout.stack}>
      <Row gap={12}>
        <IconTile icon={Sparkles} color={color} />
        <TitleAndDescription title={text('components.promptQuality')}>
          <Note>
            <Note testID="quality-band" weight="semiBold" color={color}>
              {text(label)}
            </Note>
            {inOwnDigits(` • ${(Math.round(score * 10) / 10).toFixed(1)}/5`)}
          </Note>
        </TitleAndDescription>
        <Row gap={2} aria-hidden>
          {[1, 2, 3, 4, 5].map((star) => (
            <Star
              key={star}
              size={15}
              color={star <= stars ? color : colors.muted}
              fill={star <= stars ? color : 'none'}
            />
          ))}
        </Row>
      </Row>
      <Row style={[styles.track, { backgroundColor: colors.muted }]}>
        <View style={[styles.track, SPECTRUM, { width: `${Math.max(0, score) * 20}%` }]} />
      </Row>
      {tips.length > 0 && <Tips tips={tips} />}
      {score >= 4.5 && (
        <Note
          weight="semiBold"
          color="primary"
          align="center"
          style={[styles.badge, { backgroundColor: withAlpha(colors.primary, 0.125) }]}
        >
          {perfectPrompt}
        </Note>
      )}
    </Card>
  );
}

/**
 * Starts folded, and the parent mounts it only if there are tips. The list passes through a Set
 * because the tip text is the React key: a repeated tip would otherwise give two rows the same
 * key. The Set keeps the order of first appearance.
 */
function Tips({ tips }: { tips: string[] }) {
  const { counted } = useEditorTexts();
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <Divider />
      <Pressable expanded={isOpen} haptic="lightImpact" onPress={() => setOpen(!isOpen)}>
        <Row gap={8} style={styles.toggle}>
          <Icon source={Lightbulb} size={15} color={AMBER} />
          <Note weight="medium" color={AMBER} style={layout.fill}>
            {counted('components.tipCount', tips.length)}
          </Note>
          <Icon source={isOpen ? ChevronUp : ChevronDown} size={16} color={AMBER} />
        </Row>
      </Pressable>
      {isOpen &&
        [...new Set(tips)].map((tip) => (
          <Row key={tip} gap={10}>
            <Dot color={AMBER} />
            <Note style={layout.fill}>{tip}</Note>
          </Row>
        ))}
    </>
  );
}

/**
 * The track style is used for both the grey track and the filled part, so their height and corners
 * agree. Its hidden overflow clips the fill to the rounded ends, also when a score above 5 makes
 * the fill wider than 100%.
 */
const styles = StyleSheet.create({
  track: { height: 6, borderRadius: 3, overflow: 'hidden' },
  toggle: { minHeight: 24 },
  badge: { padding: 8, borderRadius: 10, overflow: 'hidden' },
});
