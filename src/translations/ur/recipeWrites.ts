/*
 * Maps English recipe write errors to Urdu. The English sentence is itself the key, so rewording a
 * key breaks its match with recipeWrites.
 */
import type { Translation } from '@/i18n/copy';
import type { recipeWrites } from '@/recipes/recipeWrites.copy';

export default {
  'Failed to create recipe': 'ترکیب نہیں بن سکی',
  'Failed to update recipe': 'ترکیب اپ ڈیٹ نہیں ہو سکی',
  'Failed to update visibility': 'رسائی کی ترتیب اپ ڈیٹ نہیں ہو سکی',
} satisfies Translation<typeof recipeWrites>;
