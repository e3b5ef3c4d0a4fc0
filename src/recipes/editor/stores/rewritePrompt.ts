import { optimizePromptStream } from '@/recipes/editor/data/prompts/promptOptimization';
import { haptics } from '@/services/device/system/haptics';
import { editorText } from '../data/editorTexts';
import { alertError } from './alertError';
import type { Editing } from './editing';
import { ownPrompt } from './editorState';

/** Rewrites the prompt, following any instructions, and streams it into the editor. */
export async function rewritePrompt(
  { now, edit }: Editing,
  signal: AbortSignal,
  amendmentInstructions?: string,
) {
  const before = now().fields;
  // An undo restores `originalPrompt`: what the author had written before the first rewrite or template. Instructions
  // that only change a rewrite or a template keep it.
  const { prompt, originalPrompt, inPlace, isAgentMode: isAgent } = before;
  if (!amendmentInstructions) edit({ prompt: '', originalPrompt: ownPrompt(before), inPlace: null });
  else if (!inPlace) edit({ originalPrompt: prompt });
  try {
    const onDelta = (_piece: string, soFar: string) => edit({ prompt: soFar });
    const result = await optimizePromptStream(prompt, { isAgent, amendmentInstructions, signal, onDelta });
    edit({ prompt: result.optimizedPrompt, inPlace: 'rewrite' });
    haptics.success();
    return true;
  } catch (error) {
    edit({ prompt, originalPrompt, inPlace });
    if (signal.aborted) return false;
    console.warn(`[RecipeEditor] ${amendmentInstructions ? 'Amendment' : 'Optimization'} error:`, error);
    haptics.error();
    // The sheet for amendments reports failures itself.
    if (!amendmentInstructions) alertError(editorText('editor.optimizeError'));
    return false;
  }
}
