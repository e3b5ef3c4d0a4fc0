/*
 * Brazilian Portuguese labels and messages for audio playback and saving, checked directly against
 * MediaControlsCopy.
 */
import type { MediaControlsCopy } from '@/media/mediaControls.copy';

export default {
  music: 'Música',
  play: 'Reproduzir áudio',
  pause: 'Pausar áudio',
  replay: 'Repetir',
  seek: 'Posição',
  download: 'Baixar',
  normalRate: 'Normal',
  // The rate is inserted as received and the sign is added here, so 2 reads "agora 2×".
  playbackSpeed: (rate) => `Velocidade de reprodução, agora ${rate}×`,
  savedToMusic: 'Salvo na sua pasta Música.',
  saveUnavailable: 'Não é possível salvar neste dispositivo.',
  downloadFailed: 'Não foi possível baixar o áudio.',
  speedFailed: 'Não foi possível alterar a velocidade de reprodução.',
} satisfies MediaControlsCopy;
