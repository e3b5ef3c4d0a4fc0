import Search from 'lucide-react-native/icons/search';
import X from 'lucide-react-native/icons/x';
import type { Ref } from 'react';
import { Pressable, StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { useReadingDirection } from '../hooks/useReadingDirection';
import { searchTextScale } from './searchTextScale';

type SearchFieldProps = TextInputProps & {
  /** Reaches the text input itself. */
  ref?: Ref<TextInput>;
  value: string;
  onChangeText: (text: string) => void;
  /** What the clear button does instead of emptying the text. */
  onClear?: () => void;
  clearLabel?: string;
};

export function SearchField(props: SearchFieldProps) {
  const { value, onChangeText, onClear, clearLabel, allowFontScaling, maxFontSizeMultiplier, ...input } =
    props;
  const { colors, fontFamily, fontScale, systemFontScale } = useTheme();
  const { t } = useLocalization();
  const reading = useReadingDirection();
  const textScale = searchTextScale(systemFontScale, allowFontScaling, maxFontSizeMultiplier);

  return (
    <View>
      <TextInput
        autoCorrect={false}
        autoCapitalize="none"
        returnKeyType="search"
        {...input}
        value={value}
        onChangeText={onChangeText}
        allowFontScaling={false}
        aria-label={input['aria-label'] ?? input.accessibilityLabel ?? input.placeholder}
        placeholderTextColor={colors.placeholderForeground}
        selectionColor={colors.primary}
        style={[
          styles.input,
          reading.text,
          {
            backgroundColor: colors.inputSurface,
            borderColor: colors.border,
            outlineColor: colors.ring,
            color: colors.foreground,
            fontFamily: fontFamily.regular,
            fontSize: 15 * fontScale * textScale,
            writingDirection: reading.isRtl ? 'rtl' : 'ltr',
          },
          input.style,
        ]}
      />
      {/* Over the input, so that it is the whole field that takes a press and shows the focus. */}
      <View style={[styles.ends, reading.row]}>
        <View style={[styles.end, styles.untouchable]}>
          <Search size={18} color={colors.mutedForeground} />
        </View>
        {value ? (
          <Pressable
            role="button"
            aria-label={clearLabel ?? t('actions.clearSearch')}
            onPress={onClear ?? (() => onChangeText(''))}
            style={styles.end}
          >
            <X size={18} color={colors.mutedForeground} />
          </Pressable>
        ) : null}
      </View>
    </View>
  );
}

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
