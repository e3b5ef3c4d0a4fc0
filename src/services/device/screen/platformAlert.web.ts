import type { AlertButton, ShowAlert } from '@/services/alerts';

/**
 * The browser's own dialog. It offers "OK" and "Cancel" only, so several choices are asked for one
 * after the other. It halts the page: it opens after the caller has finished.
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
    const answer = choices.find((choice) => window.confirm(question(text, choice, choices))) ?? cancel;
    if (answer) answer.onPress?.();
    else options?.onDismiss?.();
  });
};

const question = (text: string, choice: AlertButton, choices: AlertButton[]) =>
  choices.length > 1 ? `${text}\n\n${choice.text ?? 'OK'}?` : text;
