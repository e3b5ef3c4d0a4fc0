import FileText from 'lucide-react-native/icons/file-text';
import { getRecipeIcon } from '@/recipes/data/recipeIcon';
import { UnthemedText } from '@/ui/controls/UnthemedText';

type RecipeIconProps = { icon: string; color: string; size?: number };

export const RecipeIcon = ({ icon, color, size = 24 }: RecipeIconProps) =>
  icon ? (
    <UnthemedText aria-hidden style={{ fontSize: size - 4 }}>
      {getRecipeIcon(icon)}
    </UnthemedText>
  ) : (
    <FileText size={size - 4} color={color} />
  );
