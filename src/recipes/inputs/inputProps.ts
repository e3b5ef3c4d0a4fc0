import type { RecipeVariable } from '../data/recipeRecord';
import type { RecipeFileAttachment } from '../data/recipeRuntime';

/** The props of the input for every type of variable. */
export type InputProps = {
  variable: RecipeVariable;
  label: string;
  /** The user's entry, or the default if there is none. */
  value: string;
  onChange: (value: string) => void;
  /** The text in a field, and a function that changes it. Unlike `value`, it may be empty while the user is typing. */
  typed: string;
  onType: (typed: string) => void;
  files: RecipeFileAttachment[];
  onChangeFiles: (files: RecipeFileAttachment[]) => void;
  onFocus: () => void;
  onBlur: () => void;
  /** Whether the picker for a date or a time is open. Only one variable's is open at a time. */
  isPicking: boolean;
  onPicking: (isPicking: boolean) => void;
};
