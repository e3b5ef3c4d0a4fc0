/** A function for each sound and video that pauses it. */
const players = new Set<() => void>();

/** Registers a player. Returns a function that removes it. */
export function registerPlayer(pause: () => void) {
  players.add(pause);
  return () => {
    players.delete(pause);
  };
}

/** Pauses all players, except for muted videos. Call this before opening the microphone, which would record them. */
export function pauseAllPlayers() {
  for (const pause of players) pause();
}
