/*
 * Shows which model a recipe runs on, and whether reasoning and web search are switched on for it.
 * In agent mode the name comes from the agents' own models, otherwise from the catalogue. If
 * neither knows the model, the row falls back to the end of its id, then to a default label.
 */
import Sparkles from 'lucide-react-native/icons/sparkles';
import { StyleSheet } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { getAgentModelDisplayName } from '@/models/data/agentModels';
import { useModels } from '@/models/data/modelsFromInit';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { isRecipeOptionEnabled, type RecipeRecord } from '../data/recipeRecord';
import { getRecipeDetailCopy } from '../recipeDetail.copy';

export function ModelRow({ recipe: { mode, model_id, agent_model_id, options } }: { recipe: RecipeRecord }) {
  const { text } = useCopy(getRecipeDetailCopy);
  // A blank id becomes an empty string, which is falsy, so nothing in the catalogue matches and
  // the default label is shown. An id that the catalogue lacks, such as `vendor/model-x`, appears
  // as `model-x`.
  const modelId = model_id?.trim();
  // A recipe contains the model's id in the catalogue, or its provider's.
  const model = useModels().data?.find(
    ({ id, openrouter_id }) => modelId && [id, openrouter_id].includes(modelId),
  );
  // Agents have models of their own, which aren't in the catalogue.
  const agentModel = mode === 'agent' && agent_model_id ? getAgentModelDisplayName(agent_model_id) : null;
  // An option that is off leaves `false` here, which the filter removes, so the separator only
  // stands between two labels.
  const capabilities = [
    isRecipeOptionEnabled(options.reasoning) && text('label.reasoning'),
    isRecipeOptionEnabled(options.webSearch) && text('label.web'),
  ].filter(Boolean);

  return (
    <Row gap={8} style={styles.row}>
      <Icon source={Sparkles} size={14} color="mutedForeground" />
      <Text size={13} weight="medium" align="start" style={styles.name}>
        {agentModel || model?.name || modelId?.split('/').at(-1) || text('label.defaultModel')}
      </Text>
      {capabilities.length > 0 && (
        <Text size={13} color="mutedForeground">
          {capabilities.join(' · ')}
        </Text>
      )}
    </Row>
  );
}

const styles = StyleSheet.create({ row: { flexWrap: 'wrap' }, name: { flexShrink: 1, minWidth: 0 } });
