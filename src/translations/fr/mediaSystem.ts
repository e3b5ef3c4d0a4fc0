/*
 * French copy for video and audio controls, service status alerts and the required-update screen.
 */
import type { MediaSystemCopy } from '@/media/mediaSystem.copy';

/**
 * Markers here use single braces, {count} and {message}, unlike the {{p0}} form of other tables,
 * and must keep that form. "En panne" and "au ralenti" never change with number, so 1 and 4 both
 * fit.
 */
export default {
  video: {
    pause: 'Mettre la vidéo en pause',
    play: 'Lire la vidéo',
    unmute: 'Activer le son de la vidéo',
    mute: 'Couper le son de la vidéo',
  },
  audio: { failedToLoad: 'Impossible de charger l’audio', response: 'Réponse audio' },
  serviceHealth: {
    featuresAffected: '{count} fonctions touchées',
    someFeaturesMayHaveIssues: 'Certaines fonctions peuvent être perturbées',
    down: '{count} en panne',
    degraded: '{count} au ralenti',
    more: 'Plus',
    less: 'Moins',
    unavailable: 'indisponible',
    slower: 'plus lent',
    dismissAlert: 'Fermer l’alerte',
    alertLabel: 'Alerte sur l’état du service : {message}',
  },
  update: {
    required: 'Mise à jour requise',
    description: 'Une nouvelle version de Marrowtide est disponible. Mettez l’appli à jour pour continuer.',
    updateApp: 'Mettre à jour l’appli',
  },
} satisfies MediaSystemCopy;
