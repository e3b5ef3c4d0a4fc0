import type { RecipeVariable } from '../data/recipeRecord';
import type { RecipeFileAttachment } from '../data/recipeRuntime';

/** What the input of every type is given. */
export type InputProps = {
  variable: RecipeVariable;
  label: string;
  /** What was entered, else the default. */
  value: string;
  onChange: (value: string) => void;
  files: RecipeFileAttachment[];
  onChangeFiles: (files: RecipeFileAttachment[]) => void;
  onFocus: () => void;
  onBlur: () => void;
  /** Of the pickers for dates and times, only one is open at a time. */
  isPicking: boolean;
  onPicking: (isPicking: boolean) => void;
};
