/*
 * Shows a card of recipes that match the search text in the draft. The card subscribes to the
 * draft, so each change of the text runs through `useSlashCommandSearch`, which returns the search
 * text, the matches and whether they are still loading. The card shows one of three things: a
 * spinner, a note that nothing was found, or the list. It doesn't change the draft itself: a press
 * on a recipe or on the button below the list only calls the parent.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { ScrollView, StyleSheet, View } from 'react-native';
import { type ChatDraftStore, useChatDraft } from '@/chat/composer/stores/chatDraft';
import { composerTexts } from '@/i18n/composerTexts.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useIosUiCopy } from '@/i18n/uiText';
import { RecipeIcon } from '@/recipes/components/RecipeIcon';
import { resolveRecipeColor } from '@/recipes/data/recipeColors';
import type { RecipeRecord } from '@/recipes/data/recipeRecord';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { EmptyState } from '@/ui/controls/EmptyState';
import { ListRow } from '@/ui/controls/ListRow';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { ListSpinner } from '@/ui/list/ListStates';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { Row } from '@/ui/Row';
import { useSlashCommandSearch } from '../data/useSlashCommandSearch';

/**
 * `onSelectRecipe` gets only the id, so the parent has to find the recipe itself.
 */
type Props = { store: ChatDraftStore; onSelectRecipe: (recipeId: string) => void; onBrowseAll: () => void };

/**
 * The card moves up by 8 pixels while it fades in. It is defined once, outside the component, so
 * typing doesn't create a new motion with each render.
 */
const rise = defineMotion({
  frames: {
    from: { opacity: 0, transform: 'translateY(8px)' },
    to: { opacity: 1, transform: 'translateY(0px)' },
  },
  animationDuration: '150ms',
  animationTimingFunction: 'ease-out',
});

/** Suggests recipes (ready-made prompts) for a draft such as "/weekly". The text after the slash is the search text. */
export function SlashCommandOverlay({ store, onSelectRecipe, onBrowseAll }: Props) {
  const { colors } = useTheme();
  const { t } = useLocalization();
  const ui = useIosUiCopy(composerTexts);
  // The arrow on the button for all recipes points in the reading direction, so it is swapped for
  // right-to-left languages.
  const { isRtl } = useReadingDirection();
  // `searchQuery` can be empty, as when only the slash has been typed. The header then leaves out
  // the quoted text.
  const { searchQuery, recipes, isLoading } = useSlashCommandSearch(useChatDraft(store));

  // Loading is checked before the empty list. Otherwise, "No recipes found" would appear while the
  // matches are still on their way. The button for all recipes is outside this choice, so it can
  // be used in all three cases. The list keeps handling taps while the keyboard is open: without
  // that, the first tap on a recipe would only close the keyboard.
  return (
    <MotionView
      motion={useReduceMotion() ? null : rise}
      style={[styles.card, { backgroundColor: colors.popover, borderColor: colors.border }]}
    >
      <Row gap={8} style={styles.header}>
        <Text aria-hidden weight="bold" color="primary">
          /
        </Text>
        <Text role="heading" size={14} weight="semiBold">
          {t('navigation.recipes')}
        </Text>
        {searchQuery ? (
          <Text size={13} color="mutedForeground" align="end" numberOfLines={1} style={styles.query}>
            “{searchQuery}”
          </Text>
        ) : null}
      </Row>
      {isLoading ? (
        <ListSpinner />
      ) : recipes.length === 0 ? (
        <EmptyState
          title={ui('No recipes found')}
          description={ui('Try a different search or browse all recipes')}
          titleProps={{ size: 14 }}
          style={styles.state}
        />
      ) : (
        <ScrollView keyboardShouldPersistTaps="always" style={styles.list}>
          {recipes.map((recipe) => (
            <RecipeRow key={recipe.id} recipe={recipe} onPress={() => onSelectRecipe(recipe.id)} />
          ))}
        </ScrollView>
      )}
      <Button
        variant="plain"
        label={t('composerTools.browseAllRecipes')}
        trailingIcon={isRtl ? ChevronLeft : ChevronRight}
        textSize={13}
        onPress={onBrowseAll}
        style={[styles.footer, { borderColor: colors.border }]}
      />
    </MotionView>
  );
}

/**
 * Title, description and category take one line each, so a long text is cut off and doesn't make
 * the row higher. A recipe without an icon gets "sparkles", and one without a category gets no
 * badge.
 */
function RecipeRow({ recipe, onPress }: { recipe: RecipeRecord; onPress: () => void }) {
  const { primary } = useTheme().colors;
  // One colour serves the icon, the category and the tints behind them. The tints are faint enough
  // to keep both readable: 0x18 / 0xff is about 9% behind the icon, and 0x15 / 0xff about 8%
  // behind the category.
  const color = resolveRecipeColor(recipe.color, primary);
  return (
    <ListRow
      label={recipe.title}
      description={recipe.description}
      labelProps={{ size: 14, numberOfLines: 1 }}
      descriptionProps={{ numberOfLines: 1 }}
      onPress={onPress}
      style={styles.row}
      icon={
        <View style={[styles.icon, { backgroundColor: withAlpha(color, 0x18 / 0xff, primary) }]}>
          <RecipeIcon icon={recipe.icon ?? 'sparkles'} color={color} size={22} />
        </View>
      }
      trailing={
        recipe.category ? (
          <Text
            testID="recipe-category"
            size={11}
            weight="semiBold"
            color={color}
            numberOfLines={1}
            style={[styles.badge, { backgroundColor: withAlpha(color, 0x15 / 0xff, primary) }]}
          >
            {recipe.category}
          </Text>
        ) : null
      }
    />
  );
}

/**
 * The card is at most 320 high and the list at most 240. The list can also shrink, so that header
 * and footer keep their place and only the recipes scroll. As the card clips its content, the
 * square footer follows the card's round corners.
 */
const styles = StyleSheet.create({
  card: {
    maxHeight: 320,
    marginHorizontal: 12,
    marginTop: 8,
    borderRadius: 20,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
    boxShadow: '0 6px 20px rgba(0, 0, 0, 0.12)',
  },
  header: { paddingHorizontal: 16, paddingTop: 12, paddingBottom: 6 },
  query: { flex: 1, fontStyle: 'italic' },
  state: { flexGrow: 0, padding: 20 },
  list: { maxHeight: 240, flexGrow: 0, flexShrink: 1, paddingHorizontal: 4 },
  row: { gap: 10, paddingHorizontal: 10 },
  icon: { width: 36, height: 36, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
  badge: { maxWidth: '30%', paddingHorizontal: 8, paddingVertical: 3, borderRadius: 8, overflow: 'hidden' },
  footer: { borderRadius: 0, borderTopWidth: StyleSheet.hairlineWidth },
});
