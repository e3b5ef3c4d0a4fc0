/** What the conversation around the composer is doing. */
export type ComposerActivity = {
  isStreaming: boolean;
  /** A text may follow into the turn that streams. */
  canSendWhileStreaming: boolean;
  /** It waits for answers, with which files may go. */
  takesFilesWhileStreaming: boolean;
  isPreparing: boolean;
  isUploading: boolean;
  /** Locks the controls, but not the field. */
  disabled: boolean;
};

export type ComposerContent = {
  hasText: boolean;
  hasAttachments: boolean;
  /** A recipe's prompt waits to go with the message. */
  hasPendingContent: boolean;
  isEnhancing: boolean;
  /** Somebody speaks into the field, or their last words are awaited. */
  isDictating: boolean;
};

export const isComposerBusy = (activity: ComposerActivity) =>
  activity.isPreparing || activity.isStreaming || activity.isUploading || activity.disabled;

/** Which of the controls show, and which of them can be pressed. */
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
    /** With nothing else to do, going live is the prominent action. */
    leadsWithLive: !canSend && !isStreaming,
    locksTools: disabled || isPreparing,
    locksEnhance: disabled || isSending,
    /** What is typed while a message waits for its last words would go with it. */
    locksField: isEnhancing || (isPreparing && isDictating),
  };
}
