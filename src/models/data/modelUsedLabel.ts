import { shorten } from '@/services/shorten';

/** Short names of well-known models. The first match counts, so "gpt-4o-mini" comes before "gpt-4o". */
const SHORT_NAMES: [id: string, label: string][] = [
  ['gemini-2.0-flash-lite', 'Gemini Lite'],
  ['gemini-2.0-flash', 'Gemini Flash'],
  ['gemini-1.5-pro', 'Gemini Pro'],
  ['gpt-4o-mini', 'GPT-4o Mini'],
  ['gpt-4o', 'GPT-4o'],
  ['claude-3.5-sonnet', 'Claude 3.5'],
  ['claude-3-opus', 'Claude Opus'],
  ['llama-3.1-70b', 'Llama 70B'],
  ['mixtral-8x7b', 'Mixtral'],
  ['deepseek-chat', 'DeepSeek'],
];

const MAKER = /^(?:google|openai|anthropic|meta|mistral|deepseek|qwen)\//i;

export function abbreviateModelName(name: string): string {
  const shortName = SHORT_NAMES.find(([id]) => name.toLowerCase().includes(id));
  if (shortName) return shortName[1];

  const words = name.replace(MAKER, '').replaceAll('-', ' ').trim().split(/\s+/);
  const label = words
    .map((word) =>
      /^(?:gpt|glm|tts)$/i.test(word) ? word.toUpperCase() : word.charAt(0).toUpperCase() + word.slice(1),
    )
    .join(' ')
    // Joins an abbreviation and its version: "GPT 5.4" → "GPT-5.4".
    .replace(/\b(GPT|GLM|TTS) (?=\d)/g, '$1-');
  return shorten(label, 16, '...', 14);
}

/** Returns the name to show under a reply. `model` may have one after its id: "openai/gpt-5 (catalogue:GPT-5)". */
export function modelUsedLabel(model: string): string {
  const name = /\(catalogue:([^()]+)\)\s*$/.exec(model)?.[1]?.trim() || model;
  return abbreviateModelName(name.slice(name.lastIndexOf('/') + 1));
}
