/**
 * Returns the position to about a hundred metres, or "refused" without the user's permission. The page can be used
 * while the browser asks for it, so the app's modals don't wait for the answer.
 */
export const readPosition = () =>
  new Promise<{ latitude: number; longitude: number } | 'refused'>((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(
      ({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }),
      (error) => (error.code === error.PERMISSION_DENIED ? resolve('refused') : reject(error)),
      { maximumAge: 60_000 },
    ),
  );
