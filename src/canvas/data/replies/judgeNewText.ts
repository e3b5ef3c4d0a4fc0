import type { ArtifactType } from '../artifactType';
import type { NewTextSource } from '../edits/canvasUpdate';
import { hasCanvasUpdate } from '../edits/editMarkers';
import { lacksItsEnd, leavesSomethingOut } from '../edits/missingParts';
import { looksLikeSource } from '../extractCode';

const SHRINK_MIN_CHARS = 1000;
const SHRINK_RATIO = 0.3;

/** What is known of a new text for a document, and of the reply that brings it. */
export type NewTextFacts = NewTextSource & {
  newText: string;
  /** The text whose place it would take, as it is now. */
  oldText: string;
  /** The document's. */
  type: ArtifactType;
  /** What the assistant had before it. Undefined where nobody remembers. */
  seen?: SeenText;
  /** The turn is known to have ended by itself. */
  hasEnded: boolean;
  /** A text runs nothing, and what it replaces can be brought back. A page has to be one that may open by itself. */
  mayRun: boolean;
  /** Somebody is in the page that the document makes. */
  isInUse: boolean;
  /** It was found later, when the user may have gone on without it. */
  isLate: boolean;
};

/** A text as the assistant got it: whole, or in excerpts. */
export type SeenText = { code: string; isWhole: boolean };

export type Judgement =
  | { fate: 'taken' }
  /** The user decides. `mayLack`: something of the old text may be missing, which they are told. */
  | { fate: 'offered'; mayLack: boolean }
  | { fate: 'refused' };

/** Whether a whole new text takes a document's place at once, waits for the user's yes, or is of no use. */
export function judgeNewText(facts: NewTextFacts): Judgement {
  const { newText, oldText, seen, isClosed, isInCode, hasOthers, hasEnded, mayRun, isInUse, isLate } = facts;
  const isFarShorter = oldText.length >= SHRINK_MIN_CHARS && newText.length < SHRINK_RATIO * oldText.length;
  if (!isClosed && (isFarShorter || !hasEnded)) return { fate: 'refused' };

  const mayLack =
    !isClosed ||
    hasOthers ||
    isOfAnotherKind(facts) ||
    seen?.isWhole === false ||
    (lacksItsEnd(newText) && !lacksItsEnd(oldText)) ||
    leavesSomethingOut(newText, oldText);
  const isForThisText = seen?.code === oldText;
  // Of a document that holds edits itself, a mail for example, it may only be a quotation.
  const isSure = isForThisText && mayRun && !isInUse && !isInCode && !isLate && !hasCanvasUpdate(oldText);
  return mayLack || !isSure ? { fate: 'offered', mayLack } : { fate: 'taken' };
}

const PAGE = /^\s*<(?:!doctype|html|svg)[\s>]/i;

/** A letter in place of a program, or a page’s source in that of a letter: it is meant for a document of its own. */
function isOfAnotherKind({ type, newText, oldText }: NewTextFacts) {
  if (type === 'markdown') return PAGE.test(newText) && !PAGE.test(oldText);
  const isProgram = ['html', 'react', 'svg', 'javascript', 'python'].includes(type);
  return isProgram && looksLikeSource(oldText) && !looksLikeSource(newText);
}
