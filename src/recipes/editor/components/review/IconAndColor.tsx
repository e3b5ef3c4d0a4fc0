/*
 * Lets the author set a recipe's icon and colour side by side. Both values live in the editor
 * store and are written with editor.edit as soon as something is pressed. The icon tile opens
 * IconPickerSheet, whereas the colours are picked directly from a row of swatches. The chosen
 * colour also serves as the accent for the tile and the picker, so a new colour shows in both.
 */
import Check from 'lucide-react-native/icons/check';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { RECIPE_COLORS, resolveRecipeColor } from '@/recipes/data/recipeColors';
import { getRecipeIcon } from '@/recipes/data/recipeIcon';
import { useEditorTexts } from '@/recipes/editor/data/editorTexts';
import { useStore } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';
import { useCardStyle } from '@/ui/Card';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Row } from '@/ui/Row';
import { type EditorProps, EmojiTile, Labelled, layout, Note } from '../editorParts';
import { IconPickerSheet } from './IconPickerSheet';

export function IconAndColor({ editor }: EditorProps) {
  const { text, color: nameOf } = useEditorTexts();
  const { colors } = useTheme();
  const card = useCardStyle();
  // The icon is stored as an id. The picker receives this id to find its selected tile, while the
  // tile and its accessibility label use the emoji derived from it below.
  const icon = useStore(editor.state, ({ fields }) => fields.icon);
  // The colour is stored as a key of RECIPE_COLORS, not as a colour value. The swatches compare
  // and save that key, and also pass it to nameOf for the spoken label. Renaming a key would
  // therefore leave recipes saved under the old one with no swatch marked.
  const color = useStore(editor.state, ({ fields }) => fields.color);
  const [isPicking, setPicking] = useState(false);
  // Turns the stored key into a colour that can be drawn, with the theme's primary colour supplied
  // as the alternative.
  const accent = resolveRecipeColor(color, colors.primary);
  const emoji = getRecipeIcon(icon);

  return (
    <Row gap={16} align="flex-start">
      <View style={layout.fill}>
        <Labelled label={text('review.icon')}>
          <Pressable
            accessibilityLabel={`${text('review.icon')}: ${emoji}. ${text('ios.review.tapToChange')}`}
            haptic="lightImpact"
            onPress={() => setPicking(true)}
            style={[card, layout.centred]}
          >
            <EmojiTile emoji={emoji} color={accent} size={52} />
            <Note size={12} align="center">
              {text('ios.review.tapToChange')}
            </Note>
          </Pressable>
        </Labelled>
      </View>
      <View style={layout.fill}>
        <Labelled label={text('review.color')}>
          <Row role="radiogroup" aria-label={text('review.color')} gap={7} style={layout.wrap}>
            {Object.entries(RECIPE_COLORS).map(([name, backgroundColor]) => (
              <Pressable
                key={name}
                role="radio"
                accessibilityLabel={nameOf(name)}
                selected={name === color}
                haptic="lightImpact"
                onPress={() => editor.edit({ color: name })}
                style={[layout.centred, styles.swatch, { backgroundColor }, name === color && styles.chosen]}
              >
                {name === color && <Icon source={Check} size={14} color="#ffffff" />}
              </Pressable>
            ))}
          </Row>
        </Labelled>
      </View>
      <IconPickerSheet
        isOpen={isPicking}
        selectedIcon={icon}
        accent={accent}
        onSelectIcon={(id) => editor.edit({ icon: id })}
        onClose={() => setPicking(false)}
      />
    </Row>
  );
}

/**
 * A radius of 16 on a 32 by 32 box makes a circle. The chosen border is drawn inside that box, so
 * marking a swatch does not move its neighbours.
 */
const styles = StyleSheet.create({
  swatch: { width: 32, height: 32, borderRadius: 16 },
  chosen: { borderWidth: 3, borderColor: '#ffffff' },
});
