import FileText from 'lucide-react-native/icons/file-text';
import { getRecipeIcon } from '@/recipes/data/recipeIcon';
import { Text } from '@/ui/controls/Text';

type RecipeIconProps = { icon: string; color: string; size?: number };

/** `color` is for the icon of a recipe that has none of its own. An emoji has its own colours. */
export const RecipeIcon = ({ icon, color, size = 24 }: RecipeIconProps) =>
  icon ? (
    <Text aria-hidden size={size - 4} scaled={false}>
      {getRecipeIcon(icon)}
    </Text>
  ) : (
    <FileText size={size - 4} color={color} />
  );
