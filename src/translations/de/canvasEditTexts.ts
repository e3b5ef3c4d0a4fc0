/*
 * Translates the result messages of edits to a canvas document into German, looked up by the
 * English message itself. The messages fall into four outcomes: the edit was already applied, it
 * changed nothing, it was refused or dropped in favour of the previous version, or a full rewrite
 * went through.
 */
import type { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * A key has to match the English message character for character, including its long dash (—); the
 * German values use the shorter dash (–) that German typography expects, so do not align the two.
 * The nouns keep the kinds of edit apart: "Änderung" for a patch, "Aktualisierung" for an update
 * and "Neufassung" for a rewrite. Both rewrite failures say that the previous version was kept,
 * which tells the user that asking again loses nothing.
 */
export default {
  'Canvas patch was already applied.': 'Die Canvas-Änderung war schon angewendet.',
  'Canvas patch did not change the document.': 'Die Canvas-Änderung hat das Dokument nicht verändert.',
  'Canvas update was already applied.': 'Die Canvas-Aktualisierung war schon angewendet.',
  'Canvas update did not change the document.': 'Die Canvas-Aktualisierung hat das Dokument nicht verändert.',
  'Canvas document update was already applied.':
    'Die Aktualisierung des Canvas-Dokuments war schon angewendet.',
  'Canvas document update did not change the document.':
    'Die Aktualisierung des Canvas-Dokuments hat nichts verändert.',
  'Canvas document update was rejected — the payload was double-escaped and would have written escape characters into the document instead of line breaks.':
    'Die Aktualisierung des Canvas-Dokuments wurde abgelehnt – der Inhalt war doppelt maskiert und hätte Escape-Zeichen statt Zeilenumbrüchen ins Dokument geschrieben.',
  'Canvas rewrite looks incomplete — kept the previous version. Ask again to retry.':
    'Die Neufassung im Canvas wirkt unvollständig – die vorige Version bleibt erhalten. Frag noch einmal, um es erneut zu versuchen.',
  'Canvas rewrite looks cut off (the stream ended mid-rewrite) — kept the previous version. Ask again to retry.':
    'Die Neufassung im Canvas wirkt abgeschnitten (die Übertragung endete mittendrin) – die vorige Version bleibt erhalten. Frag noch einmal, um es erneut zu versuchen.',
  'Full rewrite applied.': 'Vollständige Neufassung angewendet.',
} satisfies Translation<typeof canvasEditTexts>;
