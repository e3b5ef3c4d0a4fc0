/*
 * Renders the recipe templates as a wrapping grid of pressable cards and passes the whole pressed
 * template to onPress. The component keeps no state: the parent decides which card is marked
 * through pickedId, so a press changes nothing here until the parent renders again. Icon, gradient
 * and category id come from the template itself, while its name and description are looked up by
 * template id in the localized copy.
 */
import { StyleSheet, View } from 'react-native';
import { getIosSecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';
import { useCopy } from '@/i18n/useCopy';
import { useEditorTexts } from '@/recipes/editor/data/editorTexts';
import { RECIPE_TEMPLATES, type RecipeTemplate } from '@/recipes/editor/data/templates';
import { backgroundGradient } from '@/theme/backgroundGradient';
import { useTheme } from '@/theme/ThemeProvider';
import { useCardStyle } from '@/ui/Card';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { Tag } from '@/ui/Tag';
import { layout, Note } from '../editorParts';

type TemplateGridProps = {
  /** Hides the categories, and all but one line of each description. */
  isCompact?: boolean;
  /**
   * Id of the card that gets the primary border. Null or undefined marks none.
   */
  pickedId?: string | null;
  onPress: (template: RecipeTemplate) => void;
};

/** Example prompts for a recipe. */
export function TemplateGrid({ isCompact, pickedId, onPress }: TemplateGridProps) {
  const { category } = useEditorTexts();
  const { templates } = useCopy(getIosSecondarySurfacesCopy).recipe;
  const { colors } = useTheme();
  const card = useCardStyle();

  return (
    <Row gap={10} align="stretch" style={layout.wrap}>
      {RECIPE_TEMPLATES.map((template) => {
        // The id joins a template to its copy. The next line destructures the entry without a
        // fallback, so a template added to RECIPE_TEMPLATES needs a copy entry under the same id
        // or rendering throws.
        const { id, icon, gradientColors, categoryId } = template;
        const { name, description } = templates[id];
        return (
          <Pressable
            key={id}
            accessibilityLabel={`${name}. ${description}`}
            onPress={() => onPress(template)}
            style={[card, styles.card, id === pickedId && { borderColor: colors.primary }]}
          >
            <View
              style={[
                layout.centred,
                styles.tile,
                backgroundGradient(`linear-gradient(135deg, ${gradientColors.join(', ')})`),
              ]}
            >
              <Icon source={icon} size={24} color="#ffffff" />
            </View>
            <View style={[layout.tight, styles.texts]}>
              <Text weight="semiBold" align="start" numberOfLines={1}>
                {name}
              </Text>
              <Note size={12} numberOfLines={isCompact ? 1 : 2}>
                {description}
              </Note>
            </View>
            {!isCompact && (
              <Row>
                <Tag label={category(categoryId).toUpperCase()} />
              </Row>
            )}
          </Pressable>
        );
      })}
    </Row>
  );
}

/**
 * Two 40% cards and the gap share a row, and flexGrow widens them to fill it. A third would bring
 * the total to 120%, so it wraps.
 */
const styles = StyleSheet.create({
  card: { width: '40%', flexGrow: 1 },
  tile: { width: 44, height: 44, borderRadius: 12 },
  texts: { flexGrow: 1 },
});
