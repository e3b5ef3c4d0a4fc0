/*
 * Draws a recipe as a card with cover, category, title and use count, and provides the
 * placeholders shown while such cards load. Cards and placeholders share the card, cover and text
 * styles, so the grid keeps its look when the recipes arrive. The first eight cards enter one
 * after the other, and the same eight places set the number of placeholders and the delay of their
 * pulse. The press handlers are exported so that other lists of recipes respond to presses in the
 * same way.
 */
import Heart from 'lucide-react-native/icons/heart';
import Pencil from 'lucide-react-native/icons/pencil';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { CardCover } from '@/marketplace/components/CardParts';
import { storageThumbUrl } from '@/marketplace/data/storageThumbUrl';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { Pressable } from '@/ui/controls/Pressable';
import { SectionLabel } from '@/ui/controls/SectionLabel';
import { Text } from '@/ui/controls/Text';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';
import { Pulse } from '@/ui/motion/Pulse';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { Row } from '@/ui/Row';
import { VISIBILITY_ICONS } from '../components/visibilityIcons';
import { recipeCategoryLabel } from '../data/recipeCategoryLabel';
import { resolveRecipeColor } from '../data/recipeColors';
import { getRecipeIcon } from '../data/recipeIcon';
import { formatUseCount } from '../data/recipeLabels';
import type { RecipeRecord } from '../data/recipeRecord';
import { editRecipe, openRecipe } from '../data/recipeRoutes';
import { getRecipeDetailCopy } from '../recipeDetail.copy';

/** The first cards fade in one after the other. */
const FIRST_INDEXES = [0, 1, 2, 3, 4, 5, 6, 7];

/**
 * One motion per place, each starting 45 ms after the one before: place 0 starts at once, and
 * place 7 starts after 315 ms and ends at 575 ms. The fill mode `backwards` applies the first
 * frame during the delay; without it, a waiting card would be visible, vanish and then fade in.
 */
const ENTRANCES = FIRST_INDEXES.map((place) =>
  defineMotion({
    frames: {
      from: { opacity: 0, transform: 'translateY(10px)' },
      to: { opacity: 1, transform: 'translateY(0px)' },
    },
    animationDuration: '260ms',
    animationDelay: `${place * 45}ms`,
    animationTimingFunction: 'ease-out',
    animationFillMode: 'backwards',
  }),
);

/** A long press or a right click edits the user's own recipe. */
export const pressHandlersOf = (id: string, isOwn = true) => ({
  // Spreading `false` adds nothing, so a recipe of somebody else gets only `onPress`. The library
  // cards rely on the default for `isOwn`; a list that can contain others' recipes has to pass it.
  onPress: () => openRecipe(id),
  ...(isOwn && { onLongPress: () => editRecipe(id), onMenu: () => editRecipe(id), delayLongPress: 350 }),
});

/** One of the user's own recipes. */
export function RecipeLibraryCard({ recipe, index }: { recipe: RecipeRecord; index: number }) {
  // A `use_count` of exactly 1 selects the singular text, and other counts, including 0, the
  // plural one. Without a cover URL, `CardCover` gets that empty value as its `uri` and the
  // recipe's icon as fallback.
  const { id, title, category, cover_image_url, use_count } = recipe;
  // The title reserves two lines of 21 points each, multiplied by `fontScale`: 42 at scale 1, 63
  // at scale 1.5. Cards with short and long titles thus line up in a row at other text sizes too.
  const { colors, fontScale } = useTheme();
  const { text } = useCopy(getRecipeDetailCopy);
  const { inOwnDigits, locale } = useLocalization();
  const reducesMotion = useReduceMotion();
  // The card reads `mark.icon` and `mark.color` without a check, so `VISIBILITY_ICONS` needs an
  // entry for each visibility that a recipe can have.
  const mark = VISIBILITY_ICONS[recipe.visibility];

  // From index 8 on, `ENTRANCES` has no motion and the card gets null, as it does if the user
  // prefers reduced motion. The pencil button is a sibling of the large pressable, not its child,
  // so it stays a separate control for pressing and for screen readers.
  return (
    <MotionView motion={(!reducesMotion && ENTRANCES[index]) || null}>
      <Pressable
        accessibilityLabel={title}
        {...pressHandlersOf(id)}
        style={[styles.card, { backgroundColor: colors.card, borderColor: colors.border }]}
      >
        <CardCover
          id={id}
          uri={cover_image_url && storageThumbUrl<never>(cover_image_url, { width: 560, height: 350 })}
          fallback={
            <Text size={38} scaled={false}>
              {getRecipeIcon(recipe.icon)}
            </Text>
          }
          style={[
            styles.cover,
            { backgroundColor: withAlpha(resolveRecipeColor(recipe.color, colors.primary), 0.14) },
          ]}
        />
        <View style={styles.texts}>
          <SectionLabel size={10} numberOfLines={1}>
            {category ? recipeCategoryLabel(locale, category) : text('meta.general')}
          </SectionLabel>
          <Text
            weight="semiBold"
            lineHeight={21}
            align="start"
            numberOfLines={2}
            // Two lines, even for a short title.
            style={{ minHeight: 42 * fontScale }}
          >
            {title}
          </Text>
          <Row gap={6}>
            <Text size={12} color="mutedForeground" numberOfLines={1} style={styles.shrinks}>
              {text(use_count === 1 ? 'meta.useOne' : 'meta.uses', {
                count: inOwnDigits(formatUseCount(use_count)),
              })}
            </Text>
            <Icon source={mark.icon} size={12} color={mark.color} />
          </Row>
        </View>
      </Pressable>
      {recipe.is_favorite && (
        <View
          accessible
          role="img"
          aria-label={text('a11y.unfavorite')}
          style={[styles.badge, { backgroundColor: colors.card }]}
        >
          <Heart size={14} color={colors.primary} fill={colors.primary} />
        </View>
      )}
      <IconButton
        icon={Pencil}
        label={text('a11y.edit')}
        size={28}
        iconSize={14}
        fill="card"
        onPress={() => editRecipe(id)}
        style={styles.edit}
      />
    </MotionView>
  );
}

/**
 * Widths are percentages of the row, so two columns give 50% each and the eight placeholders fill
 * four rows. Each pulse waits 60 ms longer than the one before, up to 420 ms for the last, which
 * makes a wave across the grid. `aria-hidden` keeps the placeholders from screen readers.
 */
export function RecipeSkeletonCards({ columns }: { columns: number }) {
  const { colors } = useTheme();
  const shade = { backgroundColor: withAlpha(colors.mutedForeground, 0.18) };
  return (
    <Row aria-hidden style={styles.skeletons}>
      {FIRST_INDEXES.map((place) => (
        <View key={place} style={[styles.skeleton, { width: `${100 / columns}%` }]}>
          <Pulse
            beat={{ wait: place * 60, up: 800, opacity: [0.3, 0.7] }}
            style={[styles.card, { backgroundColor: colors.card, borderColor: colors.border }]}
          >
            <View style={[styles.cover, shade]} />
            <View style={styles.texts}>
              {(['40%', '85%', '55%'] as const).map((width) => (
                <View key={width} style={[styles.bar, shade, { width }]} />
              ))}
            </View>
          </Pulse>
        </View>
      ))}
    </Row>
  );
}

/**
 * The cover's ratio of 1.6 equals that of the requested thumbnail, 560 by 350. `overflow` clips
 * the cover to the card's round corners. The badge takes no touches, so a press on the heart
 * reaches the card below it. In the skeleton, paddings of 6 on both sides add up to gaps of 12,
 * and the row's margin of -6 cancels the padding at the outer edges.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 16, borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
  cover: { aspectRatio: 1.6, alignItems: 'center', justifyContent: 'center' },
  texts: { gap: 4, padding: 12 },
  shrinks: { flexShrink: 1 },
  badge: { position: 'absolute', top: 8, left: 8, padding: 7, borderRadius: 14, pointerEvents: 'none' },
  edit: { position: 'absolute', top: 8, right: 8 },
  skeletons: { flexWrap: 'wrap', marginHorizontal: -6 },
  skeleton: { paddingHorizontal: 6, paddingBottom: 12 },
  bar: { height: 12, marginVertical: 5, borderRadius: 6 },
});
