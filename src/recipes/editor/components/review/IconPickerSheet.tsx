/*
 * Shows a bottom sheet with a large preview of the current icon above a grid of emoji tiles.
 * Pressing a tile reports its icon id and closes the sheet. The selection and accent come from the
 * parent, so preview and grid mark the same icon. The grid's rows are cut once, when the module
 * loads, because the icon set does not change while the app runs.
 */
import Check from 'lucide-react-native/icons/check';
import { StyleSheet, View } from 'react-native';
import { getIosSecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';
import { useCopy } from '@/i18n/useCopy';
import { RECIPE_ICONS } from '@/recipes/data/recipeIcon';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Divider } from '@/ui/Divider';
import { Row } from '@/ui/Row';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { EmojiTile, layout, Note } from '../editorParts';

/**
 * Cuts the icon entries into five rows of five [id, emoji] pairs: start 5 takes indexes 5 to 9,
 * and start 20 takes 20 to 24. An entry past the 25th needs another start value here to appear in
 * the grid.
 */
const ROWS = [0, 5, 10, 15, 20].map((start) => [...RECIPE_ICONS].slice(start, start + 5));

type IconGridProps = { selectedIcon: string; accent: string; onSelectIcon: (id: string) => void };

/**
 * The grid props are collected with rest syntax and passed on unchanged, while the preview reads
 * the selected icon and accent from the same object. An id that is not in RECIPE_ICONS shows ✨ in
 * the preview and marks no tile.
 */
export function IconPickerSheet({
  isOpen,
  onClose,
  ...grid
}: IconGridProps & { isOpen: boolean; onClose: () => void }) {
  const { recipe, canvas } = useCopy(getIosSecondarySurfacesCopy);
  return (
    <BottomSheet
      visible={isOpen}
      onClose={onClose}
      height={1}
      title={recipe.chooseIcon}
      closeLabel={canvas.cancel}
      header={<Divider />}
      contentStyle={styles.content}
    >
      <View style={styles.preview}>
        <EmojiTile emoji={RECIPE_ICONS.get(grid.selectedIcon) ?? '✨'} color={grid.accent} size={80} />
        <Note scaled={false}>{recipe.selectedIcon}</Note>
      </View>
      <IconGrid {...grid} />
    </BottomSheet>
  );
}

/**
 * Its own component so that useSheetActions is called beneath the BottomSheet. The returned rows
 * sit directly in the sheet's content, whose gap spaces them vertically.
 */
function IconGrid({ selectedIcon, accent, onSelectIcon }: IconGridProps) {
  const { chooseIcon } = useCopy(getIosSecondarySurfacesCopy).recipe;
  const { colors } = useTheme();
  const { close } = useSheetActions();
  const plain = { backgroundColor: colors.muted, borderColor: 'transparent' };
  // The same accent at 15% opacity fills the tile and at full strength outlines it. Both variants
  // set the same two properties, so exactly one of them is applied to a tile.
  const chosen = { backgroundColor: withAlpha(accent, 0.15), borderColor: accent };

  return ROWS.map((row) => (
    <Row key={row.join()} gap={10}>
      {row.map(([id, emoji]) => (
        <Pressable
          key={id}
          accessibilityLabel={`${chooseIcon}: ${emoji}`}
          selected={id === selectedIcon}
          haptic="mediumImpact"
          onPress={() => {
            // The icon is reported first and the sheet closed after it, with no delay in between.
            // Pressing the current icon reports it again and also closes.
            onSelectIcon(id);
            close();
          }}
          style={[layout.centred, styles.tile, id === selectedIcon ? chosen : plain]}
        >
          <Text size={28} scaled={false}>
            {emoji}
          </Text>
          {id === selectedIcon && (
            <View style={[layout.centred, styles.badge, { backgroundColor: accent }]}>
              <Icon source={Check} size={11} color="#ffffff" />
            </View>
          )}
        </Pressable>
      ))}
    </Row>
  ));
}

/**
 * Flex 1 gives the five tiles in a row equal widths, and aspectRatio 1 makes them square at any
 * screen width. The badge is positioned absolutely so the tick does not push the emoji off centre,
 * and it uses end instead of right so that it follows the reading direction.
 */
const styles = StyleSheet.create({
  content: { gap: 10, paddingHorizontal: 20 },
  preview: { alignItems: 'center', gap: 8, paddingVertical: 16 },
  tile: { flex: 1, aspectRatio: 1, borderRadius: 14, borderWidth: 2 },
  badge: { position: 'absolute', top: 2, end: 2, width: 16, height: 16, borderRadius: 8 },
});
