/*
 * French text for the canvas display area: runtime loading messages, renderer names and errors.
 */
import type { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import type { Translation } from '@/i18n/copy';

export default {
  loading: {
    reactPreview: 'Chargement de l’aperçu…',
    jsRuntime: 'Démarrage de JavaScript…',
    pythonRuntime: 'Démarrage de Python…',
    diagram: 'Tracé du diagramme…',
  },
  rendererNames: { html: 'Page HTML', svg: 'Image SVG', code: 'Éditeur de code' },
  // The colon after the name avoids any article or gender agreement, so every renderer name fits:
  // 'Page HTML' gives 'Page HTML : ce document est trop volumineux'.
  renderError: (name) => `${name} : ce document est trop volumineux`,
  preview: 'Aperçu',
  openLatest: 'Ouvrir la page de départ',
  tryAgain: 'Réessayer',
  unexpectedError: 'Une erreur inattendue s’est produite.',
  restoreFailed: 'Impossible de restaurer cette version',
  historyLoadFailed: 'Impossible de charger l’historique des versions',
} satisfies Translation<typeof getCanvasSurfaceCopy>;
