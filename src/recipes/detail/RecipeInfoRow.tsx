/*
 * Introduces a recipe with its category and visibility, then its title, its description and a line
 * about its author and use. A missing category gets a general label, while other missing parts are
 * left out, so no empty lines or stray separators remain.
 */
import { StyleSheet, View } from 'react-native';
import { formatLocaleNumber } from '@/i18n/format';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { VISIBILITY_ICONS } from '../components/visibilityIcons';
import { recipeCategoryLabel } from '../data/recipeCategoryLabel';
import type { RecipeRecord } from '../data/recipeRecord';
import { getRecipeDetailCopy } from '../recipeDetail.copy';

export function RecipeInfoRow({ recipe, isOwner }: { recipe: RecipeRecord; isOwner: boolean }) {
  const { category, visibility, description, author, use_count, fork_count } = recipe;
  // `locale` picks the category's label, and `intlLocale` formats the numbers.
  const { locale, intlLocale } = useLocalization();
  const { text } = useCopy(getRecipeDetailCopy);
  // Shortens large counts to at most one decimal: in English, 1234 becomes "1.2K", while 950 stays
  // "950".
  const compact = (count: number) =>
    formatLocaleNumber(intlLocale, count, { notation: 'compact', maximumFractionDigits: 1 });
  // An author without a display name, or a fork count of 0, leaves a falsy entry that is filtered
  // out before joining. The uses stay even at 0. Singular or plural is chosen by the raw count,
  // because `compact` returns text.
  const byline = [
    isOwner
      ? text('meta.yourRecipe')
      : author?.display_name && text('meta.by', { name: author.display_name }),
    text(use_count === 1 ? 'meta.useOne' : 'meta.uses', { count: compact(use_count) }),
    fork_count > 0 && `${text('meta.forks')}: ${compact(fork_count)}`,
  ];

  // The category may shrink and the row may wrap, so a long label leaves room for the visibility.
  return (
    <View style={styles.info}>
      <Row gap={12} style={styles.wraps}>
        <Text size={13} weight="medium" color="mutedForeground" align="start" style={styles.shrinks}>
          {category ? recipeCategoryLabel(locale, category) : text('meta.general')}
        </Text>
        <Row gap={4}>
          <Icon source={VISIBILITY_ICONS[visibility].icon} size={14} color="mutedForeground" />
          <Text size={13} color="mutedForeground">
            {text(`visibility.${visibility}`)}
          </Text>
        </Row>
      </Row>
      <Text role="heading" size={36} lineHeight={44} weight="serifItalic" align="start">
        {recipe.title}
      </Text>
      {description ? (
        <Text lineHeight={22} color="mutedForeground" align="start">
          {description}
        </Text>
      ) : null}
      <Text size={13} color="mutedForeground" align="start">
        {byline.filter(Boolean).join(' · ')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  info: { gap: 8 },
  wraps: { flexWrap: 'wrap' },
  shrinks: { flexShrink: 1, minWidth: 0 },
});
