import type { NewTextSource } from '../edits/canvasUpdate';
import { hasCanvasUpdate } from '../edits/editMarkers';
import { lacksItsEnd, leavesSomethingOut } from '../edits/missingParts';

/** What is known of a new text for a document, and of the reply that brings it. */
export type NewTextFacts = NewTextSource & {
  newText: string;
  /** The text whose place it would take, as it is now. */
  oldText: string;
  /** What the assistant had before it. Undefined where nobody remembers. */
  seen?: SeenText;
  /** A text runs nothing, and what it replaces can be brought back. A page has to be one that may open by itself. */
  mayRun: boolean;
  /** Somebody is in the page that the document makes. */
  isInUse: boolean;
  /** It was found later, when the user may have gone on without it. */
  isLate: boolean;
};

/** A text as the assistant got it: whole, or in excerpts. */
export type SeenText = { code: string; isWhole: boolean };

/** Taken at once, or offered to the user, who is told where something of the old text may be missing. */
export type Judgement = 'taken' | 'offered' | 'mayLack';

/**
 * Whether a whole new text takes a document's place at once, or waits for the user's yes. None is refused: it may be the
 * right one, and stands nowhere else.
 */
export function judgeNewText(facts: NewTextFacts): Judgement {
  const { newText, oldText, seen, isClosed, isInCode, hasOthers, mayRun, isInUse, isLate } = facts;
  const mayLack =
    !isClosed ||
    hasOthers ||
    seen?.isWhole === false ||
    (lacksItsEnd(newText) && !lacksItsEnd(oldText)) ||
    leavesSomethingOut(newText, oldText);
  const isForThisText = seen?.code === oldText;
  // Of a document that holds edits itself, a mail for example, it may only be a quotation.
  const isSure = isForThisText && mayRun && !isInUse && !isInCode && !isLate && !hasCanvasUpdate(oldText);
  if (mayLack) return 'mayLack';
  return isSure ? 'taken' : 'offered';
}
