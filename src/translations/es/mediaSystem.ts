/*
 * Holds Spanish texts for video and audio playback, service health alerts and a required app
 * update, one nested group for each.
 */
import type { MediaSystemCopy } from '@/media/mediaSystem.copy';

/**
 * Markers here use single braces, {count} and {message}, unlike the double-brace form in other
 * translations; they must be kept so the values can be filled in. With a count of 2, "down" reads
 * "2 sin servicio".
 */
export default {
  video: {
    pause: 'Pausar vídeo',
    play: 'Reproducir vídeo',
    unmute: 'Activar el sonido del vídeo',
    mute: 'Silenciar el vídeo',
  },
  audio: { failedToLoad: 'No se pudo cargar el audio', response: 'Respuesta de audio' },
  serviceHealth: {
    featuresAffected: '{count} funciones afectadas',
    someFeaturesMayHaveIssues: 'Algunas funciones pueden tener problemas',
    down: '{count} sin servicio',
    degraded: '{count} con problemas',
    more: 'Más',
    less: 'Menos',
    unavailable: 'no disponible',
    slower: 'más lento',
    dismissAlert: 'Cerrar el aviso',
    alertLabel: 'Aviso sobre el estado del servicio: {message}',
  },
  update: {
    required: 'Actualización necesaria',
    description: 'Hay una nueva versión de Marrowtide. Actualiza la app para continuar.',
    updateApp: 'Actualizar la app',
  },
} satisfies MediaSystemCopy;
