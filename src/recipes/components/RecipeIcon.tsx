import FileText from 'lucide-react-native/icons/file-text';
import { Text } from 'react-native';
import { getRecipeIcon } from '@/recipes/data/recipeIcon';

type RecipeIconProps = { icon: string; color: string; size?: number };

export const RecipeIcon = ({ icon, color, size = 24 }: RecipeIconProps) =>
  icon ? (
    <Text aria-hidden style={{ fontSize: size - 4 }}>
      {getRecipeIcon(icon)}
    </Text>
  ) : (
    <FileText size={size - 4} color={color} />
  );
