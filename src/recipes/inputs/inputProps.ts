import type { RecipeVariable } from '../data/recipeRecord';
import type { RecipeFileAttachment } from '../data/recipeRuntime';

/** The props of the inputs for all types of variables. */
export type InputProps = {
  variable: RecipeVariable;
  label: string;
  /** The user's entry, or the default. */
  value: string;
  onChange: (value: string) => void;
  /** The text in a field. While the user is typing, an empty one isn't replaced by the default. */
  typed: string;
  onType: (typed: string) => void;
  files: RecipeFileAttachment[];
  onChangeFiles: (change: (files: RecipeFileAttachment[]) => RecipeFileAttachment[]) => void;
  onFocus: () => void;
  onBlur: () => void;
  /** Whether the picker for a date or a time is open. Only one variable's is open at a time. */
  isPicking: boolean;
  onPicking: (isPicking: boolean) => void;
};
