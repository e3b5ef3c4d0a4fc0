export type AgentModelInfo = {
  id: string;
  name: string;
  description: string;
  /** The route to the model, not the company that made it. */
  provider: 'gateway' | 'openrouter' | 'openai';
};

/** Agents use these models, not the service's catalogue. */
export const AGENT_MODELS = [
  {
    id: 'moonshotai/kimi-k2.6',
    name: 'Kimi K2.6',
    description: 'Long-horizon coding & agent swarm (Default)',
    provider: 'gateway',
  },
  { id: 'openai/gpt-5.4-mini', name: 'GPT 5.4 Mini', description: 'Fast & capable', provider: 'openrouter' },
  {
    id: 'minimax/minimax-m2.7',
    name: 'MiniMax M2.7',
    description: 'Agentic & productive',
    provider: 'openrouter',
  },
  {
    id: 'google/gemini-3-flash-preview',
    name: 'Gemini 3.0 Flash',
    description: 'Fast & efficient',
    provider: 'openrouter',
  },
  { id: 'xiaomi/mimo-v2-pro', name: 'MiMo v2 Pro', description: 'Advanced reasoning', provider: 'gateway' },
  { id: 'gpt-5.4', name: 'GPT 5.4', description: 'Most capable', provider: 'openai' },
] as const satisfies AgentModelInfo[];

export const DEFAULT_AGENT_MODEL: string = AGENT_MODELS[0].id;

/** Not for agents: a chat's model until its mode, such as "code", has led to one from the catalogue. */
export const MODEL_IOS_FALLBACK = 'google/gemini-2.0-flash';

export const getAgentModelById = (id: string): AgentModelInfo | undefined =>
  AGENT_MODELS.find((model) => model.id === id);

export const getAgentModelDisplayName = (id: string) => getAgentModelById(id)?.name ?? id;
