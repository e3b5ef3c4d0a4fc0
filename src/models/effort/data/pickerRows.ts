import { normalizeForSearch } from '@/services/normalizeForSearch';

export type PickerOption = {
  value: string;
  label: string;
  /** The provider of a text model, under which the option is listed. */
  provider?: string | null;
};

export type PickerRow =
  { kind: 'section'; key: string; title: string } | { kind: 'option'; key: string; option: PickerOption };

/** The providers' names, as the service writes them. Each row is one provider. */
const PROVIDER_DISPLAY_ORDER = [
  ['OpenAI', 'openai'],
  ['Anthropic'],
  ['Google'],
  ['Meta'],
  ['Mistral'],
  ['xAI'],
  ['DeepSeek'],
  ['Perplexity'],
  ['Cohere'],
  ['NVIDIA'],
  ['Black Forest Labs'],
  ['ByteDance', 'bytedance-seed'],
  ['moonshotai', 'Moonshot', 'MoonshotAI'],
  ['minimax'],
  ['allenai'],
  ['z-ai', 'Z.AI'],
];

/** Unknown names come last. */
const rankOf = (name: string) => PROVIDER_DISPLAY_ORDER.findIndex((names) => names.includes(name)) + 1 || 99;

const sortModelProviders = (names: Iterable<string>) =>
  [...names].sort((one, other) => rankOf(one) - rankOf(other) || one.localeCompare(other));

/** Returns the matching options: first those without a provider, then a section for each provider. */
export function buildPickerRows(options: PickerOption[], query: string): PickerRow[] {
  const searchText = normalizeForSearch(query.trim());
  const matching = options.filter(({ label, value, provider }) =>
    [label, value, provider].some((text) => normalizeForSearch(text ?? '').includes(searchText)),
  );
  const rowsOf = (name: string) =>
    matching
      .filter(({ provider }) => (provider ?? '') === name)
      .map((option): PickerRow => ({ kind: 'option', key: option.value, option }));

  const providers = sortModelProviders(new Set(matching.flatMap(({ provider }) => provider || [])));
  return [
    ...rowsOf(''),
    ...providers.flatMap((title): PickerRow[] => [
      { kind: 'section', key: `section:${title}`, title },
      ...rowsOf(title),
    ]),
  ];
}
