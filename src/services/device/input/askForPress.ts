import { currentCopy } from '@/i18n/copy';
import { getPressCopy } from '@/i18n/press.copy';
import { getUiMessages } from '@/i18n/uiMessages.copy';
import { showAlert } from '@/services/alerts';

/**
 * For what a browser refuses since its press is over: a question offers a button for it. What the caller does first
 * after the answer is within that press.
 */
export const askForPress = (wish: 'page' | 'files') =>
  new Promise<boolean>((resolve) => {
    const copy = currentCopy(getPressCopy);
    const { title, button } = copy[wish];
    const decline = () => resolve(false);
    showAlert(
      title,
      copy.message,
      [
        { text: currentCopy(getUiMessages)['actions.cancel'], style: 'cancel', onPress: decline },
        { text: button, onPress: () => resolve(true) },
      ],
      { onDismiss: decline },
    );
  });
