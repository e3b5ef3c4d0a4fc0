import { type LivePlace, NO_PLACE } from './livePlace';
import type { LiveMeters, LiveSessionSettings, LiveVoiceEngine, LiveVoiceProvider } from './liveVoice';

/** The engines of one controller, each told the same. One of them serves: none before the first call. */
export function createLoadedEngines(meters: LiveMeters, onChange: () => void) {
  const engines = new Map<LiveVoiceProvider, LiveVoiceEngine>();
  let provider: LiveVoiceProvider = 'gemini';
  let place = NO_PLACE;
  let settings: Partial<LiveSessionSettings> = {};

  function add(name: LiveVoiceProvider, engine: LiveVoiceEngine) {
    engine.setPlace(place);
    engine.updateSettings(settings);
    engine.subscribe(onChange);
    engines.set(name, engine);
    return engine;
  }

  return {
    provider: () => provider,
    place: () => place,
    serving: () => engines.get(provider),

    /** From now on this one serves. */
    change(name: LiveVoiceProvider, create: (meters: LiveMeters) => LiveVoiceEngine) {
      const engine = engines.get(name) ?? add(name, create(meters));
      // What is left of its last call must not pass for news.
      engine.clearLastSession();
      provider = name;
      return engine;
    },

    setPlace(now: LivePlace) {
      place = now;
      engines.forEach((engine) => void engine.setPlace(now));
    },
    updateSettings(changes: Partial<LiveSessionSettings>) {
      settings = { ...settings, ...changes };
      engines.forEach((engine) => void engine.updateSettings(changes));
    },
    dispose() {
      engines.forEach((engine) => void engine.dispose());
      engines.clear();
    },
  };
}
