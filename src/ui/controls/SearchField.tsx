/*
 * Lays a row with a magnifier and a clear button over a text input that fills the whole field. The
 * caller holds the text: typing and clearing are reported through callbacks, and the new `value`
 * decides whether the clear button is there. During a slow search, a spinner takes the magnifier's
 * place.
 */
import Search from 'lucide-react-native/icons/search';
import X from 'lucide-react-native/icons/x';
import { useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { moveFocusTo } from '@/services/device/input/moveFocusTo';
import { useTheme } from '@/theme/ThemeProvider';
import { useHasLasted } from '../hooks/useHasLasted';
import { useReadingDirection } from '../hooks/useReadingDirection';
import { getListCopy } from '../list/list.copy';
import { ActivityIndicator } from './ActivityIndicator';
import { IconButton } from './IconButton';
import { searchTextScale } from './searchTextScale';
import { TextInput, type TextInputHandle, type TextInputProps } from './TextInput';

/** `ref` refers to the text input itself. */
type SearchFieldProps = TextInputProps & {
  /**
   * Any text shows the clear button, even one of spaces, because it isn't trimmed.
   */
  value: string;
  onChangeText: (text: string) => void;
  /** Replaces what the clear button does, which is to empty the text. */
  onClear?: () => void;
  clearLabel?: string;
  /** Whether the results are still loading. If that takes longer, there is a spinner. */
  isSearching?: boolean;
};

/**
 * In milliseconds. Quick searches end before this, so the magnifier doesn't flicker.
 */
const SLOW_MS = 300;

export function SearchField(props: SearchFieldProps) {
  const { ref, value, onChangeText, onClear, clearLabel, isSearching, ...rest } = props;
  // Both scaling props are taken out here, so that they affect `textScale` but don't reach the
  // input.
  const { allowFontScaling, maxFontSizeMultiplier, ...input } = rest;
  const field = useRef<TextInputHandle>(null);
  // The field needs its own ref to move the focus, so the caller's `ref` is given the same input.
  // This happens on mount and isn't repeated at each render, which works because the `TextInput`
  // is always rendered.
  useImperativeHandle(ref, () => field.current as TextInputHandle, []);
  const { colors, systemFontScale } = useTheme();
  const { t } = useLocalization();
  const reading = useReadingDirection();
  const { loading } = useCopy(getListCopy);
  const isSlow = useHasLasted(isSearching ? 'searching' : null, SLOW_MS);
  // The scale is applied to the size by hand: a scale of 1.2 gives 15 × 1.2 = 18 points. The
  // input's own font scaling must stay off, or the text would be enlarged twice.
  const textScale = searchTextScale(systemFontScale, allowFontScaling, maxFontSizeMultiplier);

  return (
    <View>
      <TextInput
        autoCorrect={false}
        autoCapitalize="none"
        returnKeyType="search"
        {...input}
        ref={field}
        value={value}
        onChangeText={onChangeText}
        allowFontScaling={false}
        size={15 * textScale}
        weight="regular"
        color="foreground"
        placeholderTextColor={colors.placeholderForeground}
        selectionColor={colors.primary}
        style={[
          styles.input,
          { backgroundColor: colors.inputSurface, borderColor: colors.border },
          input.style,
          reading.text,
          { writingDirection: reading.isRtl ? 'rtl' : 'ltr' },
        ]}
      />
      {/* On top of the input, which is as large as the whole field. */}
      <View style={[styles.ends, reading.row]}>
        <View style={[styles.end, styles.untouchable]}>
          {isSlow ? (
            <ActivityIndicator color={colors.primary} accessibilityLabel={loading} />
          ) : (
            <Search size={18} color={colors.mutedForeground} />
          )}
        </View>
        {value ? (
          <IconButton
            icon={X}
            iconSize={18}
            color="mutedForeground"
            label={clearLabel ?? t('actions.clearSearch')}
            onPress={() => {
              // A caller that passes `onClear` has to empty the text itself if it should be
              // emptied.
              if (onClear) onClear();
              else onChangeText('');
              // Needed in both cases: once the text is empty, the pressed button disappears, and
              // the user should be able to go on typing.
              moveFocusTo(field.current);
            }}
          />
        ) : null}
      </View>
    </View>
  );
}

/**
 * The input's side padding of 44 matches the width of `end`, so the text doesn't run below the
 * magnifier. `box-none` lets presses between the two ends reach the input while the clear button
 * still gets its own, and `untouchable` does the same for presses on the magnifier.
 */
const styles = StyleSheet.create({
  input: {
    minHeight: 48,
    paddingHorizontal: 44,
    paddingVertical: 0,
    borderRadius: 14,
    borderWidth: StyleSheet.hairlineWidth,
  },
  ends: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
  end: { width: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  untouchable: { pointerEvents: 'none' },
});
