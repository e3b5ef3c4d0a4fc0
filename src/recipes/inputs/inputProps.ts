import type { RecipeVariable } from '../data/recipeRecord';
import type { RecipeFileAttachment } from '../data/recipeRuntime';

/** What the input of every type is given. */
export type InputProps = {
  variable: RecipeVariable;
  label: string;
  /** What the entry is worth: the default where nothing is entered. */
  value: string;
  onChange: (value: string) => void;
  /** What stands in a field, and its change: while somebody writes, it may be empty. */
  typed: string;
  onType: (typed: string) => void;
  files: RecipeFileAttachment[];
  onChangeFiles: (files: RecipeFileAttachment[]) => void;
  onFocus: () => void;
  onBlur: () => void;
  /** Of the pickers for dates and times, only one is open at a time. */
  isPicking: boolean;
  onPicking: (isPicking: boolean) => void;
};
