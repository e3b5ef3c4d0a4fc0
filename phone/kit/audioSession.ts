import { Platform } from 'react-native';
import { device } from './device';

type Settings = { category: string; mode: string; options: string[] };

const isIos = Platform.OS === 'ios';

/** A microphone that needs an active session. It has `restart` if its package restarts it after an interruption. */
type Microphone = { cutOff: () => void; restart?: () => void };

/**
 * Simulates an iPhone's audio session. There is only one, but each package sets it up as if it were its own. Android
 * has none.
 */
export const audioSession = {
  settings: { category: 'soloAmbient', mode: 'default', options: [] } as Settings,
  isActive: false,
  /** What has happened to music that the user was already playing in another app. */
  music: 'plays' as 'plays' | 'is turned down' | 'has stopped',
  /** Only on Android: whether calls use the loudspeaker, even with headphones connected. */
  speakerphone: false,
  microphones: new Set<Microphone>(),

  /** Whether the app handles interruptions itself. It then has to restart the microphone, too. */
  appHandlesInterruptions: false,

  /**
   * Simulates a phone call, an alarm or Siri, from beginning to end. On Android, the microphone only records silence
   * meanwhile.
   */
  interrupt() {
    const interrupted = isIos ? [...audioSession.microphones] : [];
    for (const microphone of interrupted) microphone.cutOff();
    device.events.emit('interruption', { type: 'began', shouldResume: false });
    if (!audioSession.appHandlesInterruptions) for (const microphone of interrupted) microphone.restart?.();
    device.events.emit('interruption', { type: 'ended', shouldResume: true });
  },

  set(settings: Settings) {
    if (!isIos) return;
    audioSession.settings = settings;
    if (audioSession.isActive) audioSession.quietMusic();
  },
  setActive(isActive: boolean) {
    if (!isIos) return;
    if (!isActive) {
      for (const microphone of audioSession.microphones) microphone.cutOff();
      audioSession.microphones.clear();
    }
    audioSession.isActive = isActive;
    if (isActive) audioSession.quietMusic();
    else audioSession.music = 'plays';
  },

  /** Turns the user's music down or stops it. Stopped music only resumes when the session ends. */
  quietMusic() {
    const { options } = audioSession.settings;
    if (options.includes('mixWithOthers') || audioSession.music === 'has stopped') return;
    audioSession.music = options.includes('duckOthers') ? 'is turned down' : 'has stopped';
  },
};
