/** Inputs for variables that the user types: texts, numbers, addresses and colours. */

import Hash from 'lucide-react-native/icons/hash';
import Link from 'lucide-react-native/icons/link';
import Mail from 'lucide-react-native/icons/mail';
import Palette from 'lucide-react-native/icons/palette';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { enterAddsNoLine } from '@/services/device/input/enterAddsNoLine';
import { numberKeyboard } from '@/services/device/input/numberKeyboard';
import { useTheme } from '@/theme/ThemeProvider';
import { toColorText, toNumberText } from '../data/variableValues';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import { InputLine } from './InputLine';
import type { InputProps } from './inputProps';

/**
 * For addresses and colour codes, which automatic capitals or corrections would damage.
 */
const NO_CORRECTIONS = { autoCapitalize: 'none', autoCorrect: false } as const;

/** Accepts several lines, because a single-line field would join pasted ones. */
const KEEPS_PASTED_LINES = {
  multiline: true,
  growsWithText: true,
  style: { maxHeight: 200 },
  ...enterAddsNoLine,
};

/**
 * Gives the props common to the typed fields. `hint` selects the copy for the placeholder, and
 * without it the general "enter" text is used.
 */
function useField(
  { variable, label, typed, onType, onFocus, onBlur }: InputProps,
  hint?: 'number' | 'email' | 'url',
) {
  const { intlLocale } = useLocalization();
  const { text } = useCopy(getRecipeDetailCopy);
  // The recipe's own placeholder wins. Otherwise the label is put into a sentence, so "Work Email"
  // becomes "work email", lower-cased by the rules of the user's language.
  const placeholder =
    variable.placeholder ||
    text(`variable.${hint ?? 'enter'}`, { label: label.toLocaleLowerCase(intlLocale) });
  // Uses `typed` and not `value`, so that a field being emptied stays empty.
  return { label, value: typed, placeholder, onChangeText: onType, onFocus, onBlur };
}

export function LineInput(props: InputProps) {
  return <InputLine {...useField(props)} {...KEEPS_PASTED_LINES} />;
}

/**
 * Unlike the line input, it starts tall and doesn't take the shared multiline settings, among them
 * those for the Enter key.
 */
export function TextareaInput(props: InputProps) {
  return <InputLine {...useField(props)} multiline numberOfLines={4} style={styles.area} />;
}

/**
 * The keyboard is only a help, as other text can still be pasted. `onChangeText` therefore comes
 * after the spread, so that all input goes through `toNumberText` before it is stored.
 */
export function NumberInput(props: InputProps) {
  const field = useField(props, 'number');
  return (
    <InputLine
      {...field}
      icon={Hash}
      keyboardType={numberKeyboard}
      onChangeText={(text) => props.onType(toNumberText(text))}
    />
  );
}

/**
 * Accepts several lines like the plain line input, whereas the URL field stays on a single line.
 */
export function EmailInput(props: InputProps) {
  return (
    <InputLine
      {...useField(props, 'email')}
      {...NO_CORRECTIONS}
      {...KEEPS_PASTED_LINES}
      icon={Mail}
      inputMode="email"
      autoComplete="email"
    />
  );
}

export function UrlInput(props: InputProps) {
  return (
    <InputLine
      {...useField(props, 'url')}
      {...NO_CORRECTIONS}
      icon={Link}
      keyboardType="url"
      autoComplete="url"
    />
  );
}

/** An emptied field, as `toColorText` always adds the "#". */
const NO_COLOR = '#';

/**
 * Works with `value` and `onChange` instead of `typed`. An emptied field still holds "#", which
 * counts as an entry, so the default doesn't return while the user is typing.
 */
export function ColorInput({ label, value, onChange, onFocus }: InputProps) {
  const { colors } = useTheme();
  // The fallback is only shown, not stored, until the user edits it. The swatch is coloured for 3
  // or 6 digits, such as "#2c5" or "#22c55e", and transparent for "#22c5".
  const shown = value || '#22c55e';
  // An incomplete colour causes a warning on phones.
  const backgroundColor = /^#(?:[\da-f]{3}){1,2}$/i.test(shown) ? shown : 'transparent';
  // `maxLength` allows the "#" and six digits. Leaving the field with only "#" clears the entry,
  // so the variable's default applies again.
  return (
    <InputLine
      {...NO_CORRECTIONS}
      label={label}
      before={<View style={[styles.swatch, { backgroundColor, borderColor: colors.border }]} />}
      icon={Palette}
      weight="mono"
      maxLength={7}
      value={shown}
      onChangeText={(typed) => onChange(toColorText(typed))}
      onFocus={onFocus}
      onBlur={() => value === NO_COLOR && onChange('')}
    />
  );
}

const styles = StyleSheet.create({
  area: { minHeight: 100, textAlignVertical: 'top' },
  swatch: { width: 30, height: 30, borderRadius: 8, borderWidth: 1 },
});
