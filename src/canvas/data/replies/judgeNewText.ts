import type { NewTextSource } from '../edits/canvasUpdate';
import { hasCanvasUpdate } from '../edits/editMarkers';
import { hasPlaceholders, isCutOff } from '../edits/missingParts';

export type NewTextFacts = NewTextSource & {
  newText: string;
  oldText: string;
  /** The document as the assistant saw it. Undefined if that is unknown, as after a restart of the app. */
  seen?: SeenText;
  /** Whether the user is using the document's page. */
  isInUse: boolean;
  /** Whether the reply ended while the user was away. They may have continued without it. */
  isLate: boolean;
};

/** A text as the assistant got it, as a whole or in excerpts. */
export type SeenText = { code: string; isWhole: boolean };

/**
 * "applied" replaces the document at once. The others wait until the user accepts the text, and "mayBeIncomplete" also
 * warns them.
 */
export type Judgement = 'applied' | 'offered' | 'mayBeIncomplete';

/**
 * Decides whether a whole new text replaces a document at once, or waits for the user. It is never dropped, as there is
 * no other copy of it.
 */
export function judgeNewText(facts: NewTextFacts): Judgement {
  const { newText, oldText, seen, isClosed, isInCode, hasOthers, isInUse, isLate } = facts;
  // The reply may have ended before the new text did (`isClosed`), or contain more than one (`hasOthers`).
  const mayBeIncomplete =
    !isClosed ||
    hasOthers ||
    seen?.isWhole === false ||
    (isCutOff(newText) && !isCutOff(oldText)) ||
    hasPlaceholders(newText, oldText);
  const sawCurrentText = seen?.code === oldText;
  // Fenced code may just be a quote (`isInCode`). If the document itself contains markers of edits (`hasCanvasUpdate`),
  // those in the reply may also be a quote.
  const mayReplaceAtOnce = sawCurrentText && !isInUse && !isInCode && !isLate && !hasCanvasUpdate(oldText);
  if (mayBeIncomplete) return 'mayBeIncomplete';
  return mayReplaceAtOnce ? 'applied' : 'offered';
}
