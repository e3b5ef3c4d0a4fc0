/*
 * French text for the chat view: message actions, source labels, media generation progress and
 * errors, keyed by English.
 */
import type { chatTexts } from '@/chat/chatTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  Attachment: 'Pièce jointe',
  'Please review the attached files.': 'Examine les fichiers joints.',
  "I'll choose": 'Je choisis',
  'The turn could not finish.': 'Le tour n’a pas pu se terminer.',
  "That didn't go through. Please try again.": 'Cela n’a pas abouti. Veuillez réessayer.',
  "Couldn't reach the server.": 'Impossible de joindre le serveur.',
  'New Chat': 'Nouvelle discussion',
  'Failed to create chat': 'Impossible de créer la discussion',
  Unknown: 'Inconnu',
  'Something went wrong. Please try again or switch to a different model.':
    'Un problème est survenu. Réessayez ou changez de modèle.',
  'Generated image — open fullscreen': 'Image générée : ouvrir en plein écran',
  'Copy message': 'Copier le message',
  Queued: 'En attente',
  'In context': 'Dans le contexte',
  Source: 'Source',
  Document: 'Document',
  Meeting: 'Réunion',
  'Your Documents': 'Vos documents',
  'Generating image…': 'Génération de l’image…',
  'Generating video…': 'Génération de la vidéo…',
  'Generating music…': 'Génération de la musique…',
} satisfies Translation<typeof chatTexts>;
