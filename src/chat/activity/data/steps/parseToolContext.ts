import { asText } from '@/services/parse';
import { isOpenTool, type ToolExecution } from '../toolExecution';
import { describeAppTool, formatToolSlug, type ToolCallContext } from './appTools';
import { describeHarnessTool } from './harnessTools';

/** Describes the service's own tools with the app's texts, and others by their names and inputs. */
export function parseToolContext(execution: ToolExecution, locale?: string): ToolCallContext {
  const { toolName, toolInput, displayName } = execution;
  const modelDescription = modelDescriptionOf(execution);
  const serviceTool = describeHarnessTool(
    toolName,
    toolInput,
    isOpenTool(execution) ? 'running' : 'done',
    locale,
  );
  if (serviceTool) {
    const { label, detail, iconName } = serviceTool;
    return { displayName: label, description: detail || modelDescription, category: 'api', iconName };
  }
  const base = describeAppTool(toolName, toolInput);
  return {
    ...base,
    displayName: displayName || base.displayName,
    description: modelDescription || base.description || 'Executing...',
  };
}

/** Returns what the model itself says about the call. */
function modelDescriptionOf({ description, toolInput: { thought, current_step } }: ToolExecution) {
  const step = asText(current_step)
    ?.split(/[\s_-]+/)
    .filter(Boolean)
    .join('_');
  return (asText(description) ?? asText(thought))?.trim() ?? (step ? `Step: ${formatToolSlug(step)}` : '');
}
