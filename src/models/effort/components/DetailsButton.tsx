/*
 * Shows an eye button that hands a model's id to its parent, which decides how to show the
 * details. Without an id the button keeps its place, but is faded and can't be pressed.
 */
import Eye from 'lucide-react-native/icons/eye';
import { useCopy } from '@/i18n/useCopy';
import { getModelSetupSheetCopy } from '@/models/effort/modelSetup.copy';
import { IconButton } from '@/ui/controls/IconButton';

type Props = { name: string; modelId?: string | null; onShow: (modelId: string) => void };

export function DetailsButton({ name, modelId, onShow }: Props) {
  const { viewDetailsFor } = useCopy(getModelSetupSheetCopy);
  return (
    <IconButton
      icon={Eye}
      iconSize={18}
      color="mutedForeground"
      label={viewDetailsFor(name)}
      disabled={!modelId}
      disabledOpacity={0.3}
      onPress={() => modelId && onShow(modelId)}
    />
  );
}
