import { asAnyText, asOneOf, asRecord, asRecords, asText } from '@/services/parse';

/** The recipe from which a message was created. It is stored with the message, which shows it as a card. */
export type RecipeMessageMetadata = {
  id: string;
  name: string;
  /** An emoji, or empty. */
  icon: string;
  color: string;
  description?: string;
  variables: RecipeMessageVariable[];
};

export type RecipeMessageVariable = {
  name: string;
  label?: string;
  /**
   * The value as the user saw it, such as a context's name or a place's label. For files, the address of the first one.
   */
  value: string;
  type?: 'text' | 'url' | 'image' | 'file';
  mimeType?: string;
  fileName?: string;
};

/**
 * A recipe's card shows its files by their addresses, so it needs the new ones after the files were copied or uploaded.
 * For example, other devices can't open a file's address on this one.
 */
export const withFileAddresses = <Recipe extends { metadata: RecipeMessageMetadata }>(
  recipe: Recipe | null,
  files: { id: string; uri: string }[],
  newAddressOf: (fileId: string) => string | null | undefined,
): Recipe | null => {
  if (!recipe) return null;
  const addresses = new Map(files.map(({ id, uri }) => [uri, newAddressOf(id)]));
  const variables = recipe.metadata.variables.map((variable) => ({
    ...variable,
    value: addresses.get(variable.value) || variable.value,
  }));
  return { ...recipe, metadata: { ...recipe.metadata, variables } };
};

export function normalizeRecipeMessageMetadata(value: unknown): RecipeMessageMetadata | null {
  const { id, name, icon, color, description, variables } = asRecord(value);
  const cardId = asText(id)?.trim();
  const cardName = asText(name)?.trim();
  if (!cardId || !cardName) return null;
  return {
    id: cardId,
    name: cardName,
    icon: typeof icon === 'string' ? icon : '',
    color: typeof color === 'string' ? color : '',
    description: asAnyText(description),
    variables: asRecords(variables, readVariable).filter(({ name, value }) => name && value),
  };
}

const readVariable = (source: Record<string, unknown>): RecipeMessageVariable => ({
  name: asText(source.name)?.trim() ?? '',
  value: asText(source.value)?.trim() ?? '',
  label: asAnyText(source.label),
  type: asOneOf(['text', 'url', 'image', 'file'] as const, source.type) ?? undefined,
  mimeType: asAnyText(source.mimeType),
  fileName: asAnyText(source.fileName),
});
