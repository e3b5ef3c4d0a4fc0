/*
 * Picks the one text that names the mode of the next turn, from the selection and the armed
 * preset.
 */
import type { VisibleUiLocale } from '@/i18n/locales';
import { getUiMessages } from '@/i18n/uiMessages.copy';
import type { HarnessPreset } from '@/models/data/harnessPresets';
import { composerModeLabel, iosModeLabel } from '@/models/modes/data/modeLabel';
import type { Selection } from './selection';

/** Returns the name that the composer's tools show for the mode of the next turn. */
export function modeLabel(selection: Selection, armedPreset: HarnessPreset | null, locale: VisibleUiLocale) {
  // The first match below wins: agent mode hides an armed preset, and a preset hides auto mode.
  // `mode.custom` remains for a selection without an `aiMode`.
  const messages = getUiMessages(locale);
  if (selection.isAgentMode) return messages['mode.agent'];
  if (armedPreset) return composerModeLabel(locale, armedPreset.id) ?? armedPreset.label;
  if (selection.isAutoMode) return messages['mode.auto'];
  return selection.aiMode ? iosModeLabel(selection.aiMode, locale) : messages['mode.custom'];
}
