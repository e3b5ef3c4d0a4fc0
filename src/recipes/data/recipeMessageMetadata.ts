/** The card of the recipe that wrote a user message. The service stores it with the message. */
export type RecipeMessageMetadata = {
  id: string;
  name: string;
  /** A glyph, or empty. */
  icon: string;
  color: string;
  description?: string;
  variables: RecipeMessageVariable[];
};

export type RecipeMessageVariable = {
  name: string;
  label?: string;
  /** As the user saw it: a context's name, a place's label, the address of the first file. */
  value: string;
  type?: 'text' | 'url' | 'image' | 'file';
  mimeType?: string;
  fileName?: string;
};
