import { asText } from '@/services/parse';
import { isStillRunning, type ToolExecution } from '../toolExecution';
import { describeAppTool, formatToolSlug, type ToolCallContext } from './appTools';
import { describeHarnessTool } from './harnessTools';

/** Describes the service's own tools in the app's words, and all others by their name and input. */
export function parseToolContext(execution: ToolExecution, locale?: string): ToolCallContext {
  const { toolName, toolInput, displayName } = execution;
  const modelDescription = modelDescriptionOf(execution);
  const harnessTool = describeHarnessTool(
    toolName,
    toolInput,
    isStillRunning(execution) ? 'running' : 'done',
    locale,
  );
  if (harnessTool) {
    const { label, detail, iconName } = harnessTool;
    return { displayName: label, description: detail || modelDescription, category: 'api', iconName };
  }
  const base = describeAppTool(toolName, toolInput);
  return {
    ...base,
    displayName: displayName || base.displayName,
    description: modelDescription || base.description || 'Executing...',
  };
}

/** Returns what the model says about the call, or its current step: "fetching-data" becomes "Step: Fetching Data". */
function modelDescriptionOf({ description, toolInput: { thought, current_step } }: ToolExecution) {
  const step = asText(current_step)
    ?.split(/[\s_-]+/)
    .filter(Boolean)
    .join('_');
  return (asText(description) ?? asText(thought))?.trim() ?? (step ? `Step: ${formatToolSlug(step)}` : '');
}
