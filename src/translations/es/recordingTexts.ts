/*
 * Supplies the Spanish wording for recording a meeting, from the microphone permission prompt
 * through pausing and saving to failed saves. Each key is the complete English text and its value
 * is the Spanish for it. The satisfies clause checks the object against the source's type at
 * compile time, and the type-only imports leave nothing behind at run time.
 */
import type { Translation } from '@/i18n/copy';
import type { recordingTexts } from '@/meetings/recording/recordingTexts.copy';

/**
 * Keys have to match the English exactly, curly quotes and long dashes included, and {{p0}} must
 * survive in the value because it marks where a value goes: a recording's name in the quoted
 * message, a number in the plural one. Some entries are pieces of a sentence: 'Graba hasta' and
 * 'minutos; después se detiene…' read correctly only with a number between them, and 'restantes de
 * tus' needs a plural after it. The paused message names the Reanudar button, so it must change
 * together with the Resume label.
 */
export default {
  'Microphone Permission': 'Permiso del micrófono',
  'Microphone access is required to record audio.': 'Se necesita acceso al micrófono para grabar audio.',
  'Open Settings': 'Abrir Ajustes',
  'Recording kept on this device': 'Grabación conservada en este dispositivo',
  '“{{p0}}” couldn’t finish saving because its meeting no longer exists. The audio is still here and nothing further will be retried.':
    '“{{p0}}” no terminó de guardarse porque su reunión ya no existe. El audio sigue aquí y no se harán más intentos.',
  '{{p0}} recordings couldn’t finish saving because their meetings no longer exist. The audio is still here and nothing further will be retried.':
    '{{p0}} grabaciones no terminaron de guardarse porque sus reuniones ya no existen. El audio sigue aquí y no se harán más intentos.',
  'Summary ready · tap to open': 'Resumen listo · toca para abrirlo',
  'Device microphone': 'Micrófono del dispositivo',
  'Your level appears here once recording starts': 'Tu nivel aparecerá aquí al empezar a grabar',
  'Records up to': 'Graba hasta',
  'minutes, then stops and saves on its own.': 'minutos; después se detiene y se guarda sola.',
  'WHEN YOU STOP': 'AL DETENERLA',
  'A transcript with every speaker separated': 'Una transcripción con cada hablante por separado',
  'A summary and the action items people agreed to': 'Un resumen y las tareas acordadas',
  'Saved straight to Meetings — nothing to file':
    'Se guarda directamente en Reuniones, sin nada que archivar',
  'In Expo Go, leaving the app stops the recording. What was captured until then stays saved.':
    'En Expo Go, salir de la app detiene la grabación. Lo captado hasta entonces queda guardado.',
  'Saved on this phone as you go. In Expo Go, recording stops when you leave the app; whatever was captured stays.':
    'Se guarda en este teléfono sobre la marcha. En Expo Go, la grabación se detiene al salir de la app; lo captado se conserva.',
  Saving: 'Guardando',
  Paused: 'En pausa',
  Recording: 'Grabando',
  'Started {{p0}}': 'Empezó: {{p0}}',
  'left of your': 'restantes de tus',
  Pause: 'Pausar',
  Resume: 'Reanudar',
  'Pause recording': 'Pausar la grabación',
  'Resume recording': 'Reanudar la grabación',
  'Reopens the microphone and continues this meeting.':
    'Vuelve a abrir el micrófono y continúa esta reunión.',
  'Closes and saves the current segment. Time paused is not counted.':
    'Cierra y guarda el segmento actual. El tiempo en pausa no cuenta.',
  'Saving final segments…': 'Guardando los últimos segmentos…',
  'Stop & save': 'Detener y guardar',
  'Paused — everything up to this point is already saved and uploading. Nothing is being recorded until you tap Resume.':
    'En pausa: todo lo anterior ya está guardado y subiéndose. No se graba nada hasta que toques Reanudar.',
} satisfies Translation<typeof recordingTexts>;
