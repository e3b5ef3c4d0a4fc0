/*
 * Spanish prompt suggestions for the chat input, held as lists for the general cases and for each
 * mode. The spoken-audio case is a function instead, because its first suggestion names the chosen
 * voice.
 */
import type { getChatInputCopy } from '@/chat/composer/chatInput.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The @ and / in these suggestions are characters the user types, so they stay unchanged in
 * translation. Both hints occur in regular and again in auto, so a rewording belongs in both
 * lists.
 */
export default {
  regular: [
    'Describe lo que necesitas…',
    'Escribe @ para añadir un contexto',
    'Escribe / para usar una receta',
  ],
  auto: [
    'Pregunta lo que quieras…',
    'Escribe @ para añadir un contexto',
    'Redacta un documento o una presentación…',
    'Escribe / para usar una receta',
  ],
  autoMeeting: 'Prepárame para mi próxima reunión…',
  agent: ['Delega una tarea…', 'Resuelve cosas en tus apps…'],
  // Builds a new two-item list on each call: 'Luna' gives '¿Qué debe decir Luna?' followed by the
  // fixed hint about tone.
  googleAudio: (voice) => [`¿Qué debe decir ${voice}?`, 'Añade un tono, como “dilo con calidez”…'],
  music: ['Describe una canción…', 'Indica género, ambiente y tempo…'],
  modes: {
    deep_think: ['Pregunta algo difícil…', 'Analiza a fondo una decisión…'],
    code: ['Describe qué quieres crear…', 'Pega un error para corregirlo…'],
    creative: ['Empieza un relato, un poema o una publicación…'],
    images: ['Describe una imagen…', 'Adjunta una foto para modificarla…'],
    video: ['Describe una escena…', 'Indica cómo se mueve la cámara…'],
    audio: ['Escribe lo que se debe decir…'],
    research: ['¿Qué quieres que investigue?', 'Compara opciones, con fuentes…'],
    plan: ['Describe tu objetivo…'],
  },
  status: { connecting: 'Conectando…' },
  tools: { promptEnhance: 'Mejorar prompt' },
} satisfies Translation<typeof getChatInputCopy>;
