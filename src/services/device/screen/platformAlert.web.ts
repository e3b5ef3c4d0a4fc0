import type { AlertButton, ShowAlert } from '@/services/alerts';

/**
 * Shows the browser's own dialog. It only has "OK" and "Cancel", so several choices are offered one after the other.
 * The dialog blocks the page, so it only opens after the caller has finished.
 */
export const platformAlert: ShowAlert = (title, message, buttons = [], options) => {
  setTimeout(() => {
    const text = [title, message].filter(Boolean).join('\n\n');
    if (buttons.length <= 1) {
      window.alert(text);
      buttons[0]?.onPress?.();
      return;
    }

    const cancel = buttons.find((button) => button.style === 'cancel');
    const choices = buttons.filter((button) => button !== cancel);
    const chosen = choices.find((choice) => window.confirm(question(text, choice, choices))) ?? cancel;
    if (chosen) chosen.onPress?.();
    else options?.onDismiss?.();
  });
};

const question = (text: string, choice: AlertButton, choices: AlertButton[]) =>
  choices.length > 1 ? `${text}\n\n${choice.text ?? 'OK'}?` : text;
