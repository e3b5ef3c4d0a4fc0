/*
 * Shows the values a user gave to a recipe, either as a few chips or as a full list with a button
 * for the prompt. Both forms name a variable in the same way and leave the value itself to
 * `VariableValueDisplay`. They are used in messages and above the composer, where `isDocked` asks
 * for fewer chips and a list without heading.
 */
import FileText from 'lucide-react-native/icons/file-text';
import { StyleSheet, View } from 'react-native';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import type { RecipeMessageVariable } from '@/recipes/data/recipeMessageMetadata';
import { detectVariableType } from '@/recipes/data/recipeValues';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { VariableValueDisplay } from './VariableValueDisplay';

type VariablesProps = {
  /**
   * Names must be unique within the list, because they serve as React keys.
   */
  variables: RecipeMessageVariable[];
  accent: string;
  /** Whether this is above the composer, where there is less space than in a message. */
  isDocked?: boolean;
  /** The chat of the message. */
  chatId?: string | null;
};

/** Up to 12 characters. Such a short caption is never cut, but a longer one shares the space with its value. */
const SHORT_CAPTION = /^(?:\P{M}\p{M}*){1,12}$/u;

/** Shows the first values as chips. */
export function RecipePreview({ variables, accent, isDocked, chatId }: VariablesProps) {
  const copy = useCopy(getChatSecondaryCopy);
  const maxChips = isDocked ? 2 : 3;
  // With five variables a message shows three chips and a last one for the other two, while above
  // the composer it is two chips and three. With fewer variables than chips this is negative, and
  // the last chip is left out.
  const hiddenCount = variables.length - maxChips;
  const chip = [styles.chip, { backgroundColor: withAlpha(accent, 0.1) }];

  return (
    <View style={styles.chips}>
      {variables.slice(0, maxChips).map((variable) => {
        // An image or file is shown without a caption, in a narrower chip with less padding, so
        // that its value fills it.
        const isFile = ['image', 'file'].includes(detectVariableType(variable));
        // The colon counts towards the limit of `SHORT_CAPTION`. "Topic:" has 6 characters and
        // keeps its full width, whereas "Company name:" has 13 and may be cut. Combining marks
        // count together with the letter that bears them.
        const caption = `${nameOf(variable)}:`;
        return (
          <View key={variable.name} style={[chip, isFile ? styles.narrow : styles.wide]}>
            {!isFile && (
              <Text
                numberOfLines={1}
                size={12}
                color="mutedForeground"
                style={{ flexShrink: SHORT_CAPTION.test(caption) ? 0 : 1 }}
              >
                {caption}
              </Text>
            )}
            <VariableValueDisplay isCompact isDocked={isDocked} variable={variable} chatId={chatId} />
          </View>
        );
      })}
      {hiddenCount > 0 && (
        <View style={chip}>
          <Text size={12} color="mutedForeground">
            {copy.text('recipe.more', { count: copy.formatNumber(hiddenCount) })}
          </Text>
        </View>
      )}
    </View>
  );
}

/** Shows all values, and a button that opens the prompt. */
export function RecipeVariables({
  variables,
  accent,
  isDocked,
  chatId,
  onViewPrompt,
}: VariablesProps & { onViewPrompt: () => void }) {
  const { colors } = useTheme();
  const copy = useCopy(getChatSecondaryCopy);

  // In a message the list has a line above it and a heading, or a note when there are no
  // variables. Docked, both are dropped and the rows get a frame instead, so an empty list leaves
  // just the button.
  return (
    <View style={[styles.list, !isDocked && { borderTopWidth: 1, borderTopColor: withAlpha(accent, 0.25) }]}>
      {isDocked ? null : variables.length === 0 ? (
        <Text size={13} color="mutedForeground" style={styles.none}>
          {copy.text('recipe.noVariables')}
        </Text>
      ) : (
        <Text size={11} weight="semiBold" color="mutedForeground" style={styles.caption}>
          {copy.text('recipe.variables', { count: copy.formatNumber(variables.length) })}
        </Text>
      )}
      {variables.length > 0 && (
        <View style={isDocked && [styles.framed, { borderColor: colors.border }]}>
          {variables.map((variable, index) => (
            <View
              key={variable.name}
              style={[
                styles.row,
                index > 0 && { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
              ]}
            >
              <Text size={12} color="mutedForeground">
                {nameOf(variable)}
              </Text>
              <VariableValueDisplay isDocked={isDocked} variable={variable} chatId={chatId} />
            </View>
          ))}
        </View>
      )}
      <Button
        icon={FileText}
        label={copy.text('recipe.viewPrompt')}
        textSize={14}
        color={accent}
        fill={withAlpha(accent, 0.1)}
        onPress={onViewPrompt}
      />
    </View>
  );
}

/**
 * `||` and not `??`, so that an empty label also gives way to the name. The functions above may
 * use this constant although it is defined below them, because they run only at rendering, when
 * the module has been evaluated.
 */
const nameOf = ({ label, name }: RecipeMessageVariable) => label || name;

/**
 * At 45 percent two `wide` chips fit side by side with the gap between them. `narrow` comes after
 * `chip` in the style array, so its padding of 3 replaces the 8.
 */
const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    minHeight: 26,
    paddingHorizontal: 8,
    borderRadius: 8,
  },
  narrow: { maxWidth: '30%', paddingHorizontal: 3, paddingVertical: 3 },
  wide: { maxWidth: '45%' },
  list: { gap: 8, marginHorizontal: 14, paddingVertical: 12 },
  framed: { paddingHorizontal: 12, borderWidth: StyleSheet.hairlineWidth, borderRadius: 12 },
  caption: { textTransform: 'uppercase', letterSpacing: 0.5 },
  none: { textAlign: 'center', fontStyle: 'italic' },
  row: { gap: 4, paddingVertical: 10 },
});
