/*
 * German prompts for the empty chat input, grouped by situation: regular, auto, agent, audio,
 * music and one list per mode. Most groups are arrays of alternative hints, while autoMeeting is a
 * single string. Short labels for the connecting state and for prompt improvement sit beside them.
 */
import type { getChatInputCopy } from '@/chat/composer/chatInput.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The arrays differ in length, from one entry for plan to four for auto, so code that reads them
 * should go by their length and not by a fixed index. The @ and / in the hints are characters the
 * user types and must survive a rewording.
 */
export default {
  regular: ['Beschreibe, was du brauchst…', 'Tippe @ für einen Kontext', 'Tippe / für ein Rezept'],
  auto: [
    'Frag, was du willst…',
    'Tippe @ für einen Kontext',
    'Entwirf ein Dokument oder eine Präsentation…',
    'Tippe / für ein Rezept',
  ],
  autoMeeting: 'Bereite mich auf mein nächstes Meeting vor…',
  agent: ['Gib eine Aufgabe ab…', 'Erledige Dinge in deinen Apps…'],
  // Returns a fresh array on each call because the first hint contains the voice's name; the
  // second hint is the same for any voice.
  googleAudio: (voice) => [`Was soll ${voice} sagen?`, 'Gib einen Ton vor, etwa „sag es herzlich“…'],
  music: ['Beschreibe einen Song…', 'Nenne Genre, Stimmung und Tempo…'],
  modes: {
    deep_think: ['Frag etwas Schwieriges…', 'Durchdenke eine Entscheidung…'],
    code: ['Beschreibe, was entstehen soll…', 'Füge einen Fehler zum Beheben ein…'],
    creative: ['Beginne eine Geschichte, ein Gedicht, einen Post…'],
    images: ['Beschreibe ein Bild…', 'Hänge ein Foto an, um es zu ändern…'],
    video: ['Beschreibe eine Szene…', 'Sag, wie sich die Kamera bewegt…'],
    audio: ['Schreib, was gesprochen werden soll…'],
    research: ['Was soll ich recherchieren?', 'Vergleiche Optionen, mit Quellen…'],
    plan: ['Beschreibe dein Ziel…'],
  },
  status: { connecting: 'Verbindet…' },
  tools: { promptEnhance: 'Prompt verbessern' },
} satisfies Translation<typeof getChatInputCopy>;
