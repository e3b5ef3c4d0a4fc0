/*
 * French wording for the project library: browsing, attaching, renaming, copying and previewing
 * projects and their files. It is a flat table keyed by the English text, so identical English
 * text shares one translation wherever it is used. Successive stages of an operation have their
 * own entries, for example "Créer la copie", "Copie…" and "Relancer la copie". Many failure
 * messages also tell the user what to do next, and that advice differs from one failure to
 * another.
 */
import type { Translation } from '@/i18n/copy';
import type { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';

/**
 * Keep "réessayer" and "recharger" distinct: a rename that failed asks for a retry, but a saved
 * name that could not be confirmed asks for a reload, since the change may already have happened.
 * Likewise an unconfirmed copy says to relaunch the same copy, not to make another. Keys match by
 * exact character, so the search texts with and without "…" are separate entries. '{{p0}} file'
 * and '{{p0}} files' leave the plural choice to the caller. The limits 1 and 120 are written into
 * the text, not passed in. "Joint" and "Joints" agree with one project or several.
 */
export default {
  Projects: 'Projets',
  'See all': 'Tout voir',
  'See all projects': 'Voir tous les projets',
  'Saved assets': 'Ressources enregistrées',
  'Show more': 'Afficher plus',
  'Load more': 'Charger plus',
  Retry: 'Réessayer',
  Cancel: 'Annuler',
  'No matching projects': 'Aucun projet correspondant',
  'Your projects will appear here': 'Vos projets apparaîtront ici',
  'Untitled project': 'Projet sans titre',
  '{{p0}} file': '{{p0}} fichier',
  '{{p0}} files': '{{p0}} fichiers',
  'Tap to preview files': 'Touchez pour voir les fichiers',
  'Open project': 'Ouvrir le projet',
  'Preview files': 'Voir les fichiers',
  'Visit site': 'Voir le site',
  Attach: 'Joindre',
  Attached: 'Joint',
  'More options': 'Plus d’options',
  'Open latest chat': 'Ouvrir la dernière discussion',
  'New chat with this project': 'Nouvelle discussion avec ce projet',
  'Edits stay shared with its other chats.': 'Les modifications sont partagées avec ses autres discussions.',
  'Start a chat with this project': 'Commencer une discussion avec ce projet',
  Files: 'Fichiers',
  'Rename project': 'Renommer le projet',
  'Project name': 'Nom du projet',
  'Save name': 'Enregistrer le nom',
  'Make a copy': 'Faire une copie',
  'Create an independent copy. Edits to either project stay separate.':
    'Créez une copie indépendante. Les modifications de chaque projet restent séparées.',
  'Reload project': 'Recharger le projet',
  'Copying…': 'Copie…',
  'Retry copy': 'Relancer la copie',
  'Create copy': 'Créer la copie',
  'Attach a project': 'Joindre un projet',
  'Search projects and files…': 'Rechercher des projets et des fichiers…',
  'Search projects and files': 'Rechercher des projets et des fichiers',
  'Pick a project to bring into this chat. Its files stay shared with its other chats.':
    'Choisissez un projet à ajouter à cette discussion. Ses fichiers restent partagés avec ses autres discussions.',
  'Tap a project to open it. Use ⋯ for files, a new chat, renaming and more.':
    'Touchez un projet pour l’ouvrir. Utilisez ⋯ pour les fichiers, une nouvelle discussion, le renommer, etc.',
  'Projects in this chat': 'Projets de cette discussion',
  'Attached to this chat': 'Joints à cette discussion',
  'New work uses the primary project unless you choose another. Detaching keeps its files.':
    'Les nouveaux travaux utilisent le projet principal, sauf si vous en choisissez un autre. Le détacher conserve ses fichiers.',
  'Reload projects': 'Recharger les projets',
  'No projects attached yet.': 'Aucun projet joint.',
  Open: 'Ouvrir',
  'Primary project': 'Projet principal',
  'Make primary': 'Définir comme principal',
  Detach: 'Détacher',
  'Project files': 'Fichiers du projet',
  'New chat': 'Nouvelle discussion',
  'All files': 'Tous les fichiers',
  'Search project files': 'Rechercher dans les fichiers du projet',
  'Search filenames or folders…': 'Rechercher des fichiers ou des dossiers…',
  'Show source': 'Afficher le code source',
  'Show preview': 'Afficher l’aperçu',
  'Open file': 'Ouvrir le fichier',
  'No matching files.': 'Aucun fichier correspondant.',
  'No files yet.': 'Aucun fichier.',
  'Please sign in again.': 'Veuillez vous reconnecter.',
  'Projects could not be loaded. Please retry.': 'Impossible de charger les projets. Veuillez réessayer.',
  'Attached projects could not be loaded. Please retry.':
    'Impossible de charger les projets joints. Veuillez réessayer.',
  'Project files could not be loaded. Please retry.':
    'Impossible de charger les fichiers du projet. Veuillez réessayer.',
  'This file could not be opened. Please retry.': 'Impossible d’ouvrir ce fichier. Veuillez réessayer.',
  'This file is too large to preview. Download it from the web Library.':
    'Ce fichier est trop volumineux pour un aperçu. Téléchargez-le depuis la Médiathèque sur le Web.',
  'The chat could not be opened. Please retry.': 'Impossible d’ouvrir la discussion. Veuillez réessayer.',
  'The new chat could not be opened.': 'Impossible d’ouvrir la nouvelle discussion.',
  'The site could not be opened. Please retry.': 'Impossible d’ouvrir le site. Veuillez réessayer.',
  'Site status could not be loaded.': 'Impossible de charger l’état du site.',
  'This project changed. Cancel and reload the list before trying again.':
    'Ce projet a changé. Annulez et rechargez la liste avant de réessayer.',
  'Enter a project name of 1–120 characters.': 'Saisissez un nom de projet de 1 à 120 caractères.',
  'Reload this project before renaming it.': 'Rechargez ce projet avant de le renommer.',
  'The project could not be renamed. Please retry.': 'Impossible de renommer le projet. Veuillez réessayer.',
  'The saved name could not be confirmed. Reload the list.':
    'Impossible de confirmer le nom enregistré. Rechargez la liste.',
  'The project could not be attached. Wait for the current response to finish, then retry.':
    'Impossible de joindre le projet. Attendez la fin de la réponse en cours, puis réessayez.',
  'The project attachment could not be confirmed. Please retry.':
    'Impossible de confirmer que le projet a été joint. Veuillez réessayer.',
  'The project could not be updated. Wait for the current response to finish, then retry.':
    'Impossible de mettre à jour le projet. Attendez la fin de la réponse en cours, puis réessayez.',
  'The project change could not be confirmed. Please reload.':
    'Impossible de confirmer la modification du projet. Veuillez recharger.',
  'Reload this project before making a copy.': 'Rechargez ce projet avant d’en faire une copie.',
  'This project changed. Reload it before making a copy.':
    'Ce projet a changé. Rechargez-le avant d’en faire une copie.',
  'The copy could not be confirmed. Retry the same copy.':
    'Impossible de confirmer la copie. Relancez la même copie.',
} satisfies Translation<typeof libraryProjectTexts>;
