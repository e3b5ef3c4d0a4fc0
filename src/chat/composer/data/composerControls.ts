/** What the conversation around the composer is doing. */
export type ComposerActivity = {
  isStreaming: boolean;
  canSendWhileStreaming: boolean;
  /** Whether the running turn waits for answers, which can include files. */
  takesFilesWhileStreaming: boolean;
  isPreparing: boolean;
  isUploading: boolean;
  /** Locks the buttons, but not the text field. */
  disabled: boolean;
};

export type ComposerContent = {
  hasText: boolean;
  hasAttachments: boolean;
  /** Whether a recipe's prompt will be sent with the message. */
  hasPendingContent: boolean;
  isEnhancing: boolean;
  /** Also true while the last words of a dictation are being transcribed. */
  isDictating: boolean;
};

export const isComposerBusy = (activity: ComposerActivity) =>
  activity.isPreparing || activity.isStreaming || activity.isUploading || activity.disabled;

export function composerControls(activity: ComposerActivity, content: ComposerContent) {
  const { isStreaming, canSendWhileStreaming, takesFilesWhileStreaming, isPreparing, isUploading, disabled } =
    activity;
  const { hasText, hasAttachments, hasPendingContent, isEnhancing, isDictating } = content;
  const isSending = isUploading || isPreparing;
  const canSend = (hasText || hasAttachments || hasPendingContent) && !isSending;

  return {
    showsSpinner: isSending,
    showsEnhance: (hasText || isEnhancing) && !isStreaming,
    showsSend:
      canSend && (!isStreaming || (canSendWhileStreaming && (takesFilesWhileStreaming || !hasAttachments))),
    showsStop: isPreparing || isStreaming,
    highlightsLiveVoice: !canSend && !isStreaming,
    locksTools: disabled || isPreparing,
    locksEnhance: disabled || isSending,
    /** Text that is typed while a message waits for the end of a dictation would be sent with it. */
    locksField: isEnhancing || (isPreparing && isDictating),
  };
}
