/*
 * Shows the possible audiences of a recipe as a wrapping group of radio tiles. The options come
 * from visibilityOptions, based on the author's enterprise and admin status, and a press converts
 * the option back into fields with sharingOf and saves them through editor.edit. The selected tile
 * is found by comparing options with the editor's state, so the tiles hold no state of their own.
 */
import { StyleSheet, View } from 'react-native';
import { VISIBILITY_ICONS } from '@/recipes/components/visibilityIcons';
import { useEditorTexts } from '@/recipes/editor/data/editorTexts';
import {
  isChosen,
  type RecipeVisibilityOption,
  sharingOf,
  visibilityOptions,
} from '@/recipes/editor/data/visibilityOptions';
import { useStore } from '@/services/createStore';
import { useUserInit } from '@/services/user/userInit';
import { useTheme } from '@/theme/ThemeProvider';
import { useCardStyle } from '@/ui/Card';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { SectionLabel } from '@/ui/controls/SectionLabel';
import { Text } from '@/ui/controls/Text';
import { Divider } from '@/ui/Divider';
import { Row } from '@/ui/Row';
import { type EditorProps, layout, Note } from '../editorParts';

/**
 * Text keys for the second line of a tile. Every visibility value needs an entry here, as the tile
 * looks its value up without a fallback; an enterprise name takes precedence over the entry.
 */
const DESCRIPTIONS = {
  private: 'components.privateOnly',
  unlisted: 'components.anyoneWithLink',
  public: 'components.anyoneCanFind',
  enterprise: 'visibility.enterprise',
  team: 'visibility.team',
} as const;

/** Chooses who can use a recipe. */
export function VisibilitySection({ editor }: EditorProps) {
  const { text } = useEditorTexts();
  const { data: user } = useUserInit();
  const visibility = useStore(editor.state, ({ fields }) => fields.visibility);
  const teamId = useStore(editor.state, ({ fields }) => fields.teamId);
  // The visibility alone does not identify a choice, since options can share the value 'team' and
  // differ in teamId. That is why both go into isChosen and into the tile's key. The current
  // sharing is passed to visibilityOptions just for a recipe being edited; a new one gets
  // undefined there.
  const sharing = { visibility, teamId };
  // Until the user's data has loaded, the author counts as having no enterprise and not being an
  // admin. The options are calculated again on the render that brings the data.
  const author = { enterprise: user?.enterprise, isAdmin: user?.profile.is_admin ?? false };

  return (
    <View style={layout.stack}>
      <Divider />
      <SectionLabel>{text('review.visibility')}</SectionLabel>
      <Row
        role="radiogroup"
        aria-label={text('review.visibility')}
        gap={8}
        align="stretch"
        style={layout.wrap}
      >
        {visibilityOptions(author, editor.isEditing ? sharing : undefined).map((option) => (
          <VisibilityTile
            key={`${option.value} ${option.teamId}`}
            {...option}
            isSelected={isChosen(option, sharing)}
            onPress={() => editor.edit(sharingOf(option, author.enterprise))}
          />
        ))}
      </Row>
    </View>
  );
}

type VisibilityTileProps = RecipeVisibilityOption & { isSelected: boolean; onPress: () => void };

function VisibilityTile({ value, name, isSelected, onPress }: VisibilityTileProps) {
  const { text } = useEditorTexts();
  const { colors } = useTheme();
  const card = useCardStyle();
  // The name appears in a different place for each kind: a team's name replaces the label, while
  // an enterprise's name replaces the description. A missing or empty name falls back to the
  // translated text in both cases.
  const label = (value === 'team' && name) || text(`visibility.${value}`);
  const description = (value === 'enterprise' && name) || text(DESCRIPTIONS[value]);

  return (
    <Pressable
      role="radio"
      accessibilityLabel={`${label}. ${description}`}
      selected={isSelected}
      haptic="lightImpact"
      onPress={onPress}
      style={[card, styles.tile, isSelected && [styles.selected, { borderColor: colors.primary }]]}
    >
      <Icon
        source={VISIBILITY_ICONS[value].icon}
        size={20}
        color={isSelected ? 'primary' : 'mutedForeground'}
      />
      <Text size={14} weight="semiBold" numberOfLines={1}>
        {label}
      </Text>
      <Note size={11} align="center" numberOfLines={1}>
        {description}
      </Note>
    </Pressable>
  );
}

/**
 * Three tiles of 31% leave 7% of the row for the two gaps of 8, and flexGrow shares out what
 * remains. Below a width of 304 (3 × 96 + 16) the minimum width forces a wrap. The selected style
 * trades one point of padding for border: over a card border of 1, both 1 + 11 and 2 + 10 give 12,
 * so the content does not move.
 */
const styles = StyleSheet.create({
  tile: { width: '31%', minWidth: 96, flexGrow: 1, alignItems: 'center', gap: 4, padding: 11 },
  selected: { borderWidth: 2, padding: 10 },
});
