import { withoutCode } from '../extractCode';

// Follows a verb, as in "Put this table in the canvas".
const INTO_CANVAS = String.raw`\b[^.?!]{0,40}\b(?:in|to)\s+(?:the\s+)?canvas\b`;

const CANVAS_INTENT_PATTERNS = [
  new RegExp(String.raw`\b(?:open|put|render|show|display|send|drop|give\s+me|have\s+it)${INTO_CANVAS}`, 'i'),
  /\bas\s+(?:an?\s+)?canvas\b/i,
  /\bin\s+(?:the\s+)?canvas(?:\s*[,:.-]|\s+please\b|\s+for\s+me\b|$)/i,
  /\buse\s+(?:the\s+)?canvas\b/i,
  /\b(?:open|in)\s+the\s+(?:canvas\s+)?editor\b/i,
  /\b(?:open|as|in)\s+(?:(?:an?|the)\s+)?artifact\b/i,
  /\bopen\s+(?:up\s+)?canvas\b/i,
  /\b(?:in|as|using|with)\s+(?:an?\s+)?markdown\b/i,
  /\b(?:in|as)\s+(?:an?\s+)?md\b/i,
];

/** Headings, tables and tasks. If both the user's message and the reply have some, the reply is a document. */
const MARKDOWN_STRUCTURES = [
  /^\s{0,3}#{1,6}\s+\S/m,
  /^[^\S\n]*\|.*\|[ \t]*\r?\n[^\S\n]*\|(?=[\s:|-]*?---[\s:|-]*?\|)/m,
  /^[^\S\n]*-\s+\[[ xX]?\]\s+\S/m,
];

const isStructured = (text: string) => MARKDOWN_STRUCTURES.some((structure) => structure.test(text));

export function detectUserCanvasIntent(prompt: string, reply: string): boolean {
  const prose = prompt.replace(/```[\s\S]*?```/g, ' ').replace(/`[^`]*`/g, ' ');
  return (
    CANVAS_INTENT_PATTERNS.some((pattern) => pattern.test(prose)) ||
    (isStructured(prompt) && isStructured(withoutCode(reply)))
  );
}
