import { cloneElement } from 'react';
import { isAndroid } from '../kit/device';
import { setTimeout } from '../kit/phoneTimers';

// Simulates a phone's text field: its focus, its autocorrection, and the different order of events on iOS and Android.

/** A typing error, and what iOS makes of it when the field loses the focus. */
const CORRECTIONS = { tomorow: 'tomorrow' };
const correct = (text) => text.replace(/\w+$/, (word) => CORRECTIONS[word] ?? word);

const pressKey = (field, key) => field.props.onKeyPress?.({ nativeEvent: { key } });

export default {
  'react-native/Libraries/Components/TextInput/TextInput': () => {
    const { default: Mock } = jest.requireActual('@react-native/jest-preset/jest/mocks/TextInput');
    const { default: fields } = require('react-native/Libraries/Components/TextInput/TextInputState');

    fields.focusTextInput = (field) => {
      if (!field || field === fields.currentlyFocusedInput()) return;
      fields.blurTextInput(fields.currentlyFocusedInput());
      fields.focusInput(field);
      field.props.onFocus?.({ nativeEvent: {} });
    };
    fields.blurTextInput = (field) => {
      if (!field || field !== fields.currentlyFocusedInput()) return;
      fields.blurInput(field);
      // Reads the text now, because iOS doesn't correct what the app writes into the field afterwards.
      const written = field.written;
      setTimeout(() => field.endEditing(written));
    };

    class TextInput extends Mock {
      written = this.props.value ?? this.props.defaultValue ?? '';
      isGone = false;

      componentDidUpdate() {
        this.written = this.props.value ?? this.written;
      }
      componentWillUnmount() {
        this.isGone = true;
        fields.blurInput(this);
      }
      focus() {
        fields.focusTextInput(this);
      }
      blur() {
        fields.blurTextInput(this);
      }
      isFocused() {
        return fields.currentlyFocusedInput() === this;
      }

      /** Inserts text without a key event, as pasting does, and the keyboard's suggestions on Android. */
      insert(text) {
        fields.focusTextInput(this);
        this.written = text;
        this.props.onChangeText(text);
      }
      type(text) {
        const key = text.at(-1) ?? 'Backspace';
        if (!isAndroid()) pressKey(this, key);
        this.insert(text);
        if (isAndroid()) pressKey(this, key);
      }
      endEditing(written) {
        if (this.isGone) return;
        const corrected = isAndroid() ? written : correct(written);
        if (corrected !== written) this.props.onChangeText?.(corrected);
        this.props.onBlur?.({ nativeEvent: {} });
      }

      render() {
        const { onChangeText } = this.props;
        const typing = onChangeText && {
          onChangeText: (text) => this.type(text),
          onPaste: (text) => this.insert(text),
        };
        return cloneElement(super.render(), typing);
      }
    }
    return { __esModule: true, default: TextInput };
  },
};
