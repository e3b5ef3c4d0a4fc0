import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { RecipeIcon } from './RecipeIcon';

type RecipeTileProps = { icon: string; color: string; size?: number; iconSize?: number };

/** A recipe's icon on a square in a light shade of its colour. */
export const RecipeTile = ({ icon, color, size = 40, iconSize }: RecipeTileProps) => (
  <View style={[styles.tile, { width: size, height: size, backgroundColor: withAlpha(color, 0.14) }]}>
    <RecipeIcon icon={icon} size={iconSize ?? size - 16} color={color} />
  </View>
);

const styles = StyleSheet.create({
  tile: { borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
});
