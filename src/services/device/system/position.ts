import {
  Accuracy,
  getCurrentPositionAsync,
  getForegroundPermissionsAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location';
import { ensurePermission } from '../screen/systemWindows';

/** Without `maximumAge`, browsers would return the position of an earlier press, however old it is. */
const OPTIONS = { accuracy: Accuracy.Balanced, maximumAge: 60_000 };

/** Returns the position to about a hundred metres. Asks for the permission, and rejects if the position is unknown. */
export async function readPosition(): Promise<{ latitude: number; longitude: number } | 'refused'> {
  if (!(await ensurePermission(getForegroundPermissionsAsync, requestForegroundPermissionsAsync)))
    return 'refused';
  const { latitude, longitude } = (await getCurrentPositionAsync(OPTIONS)).coords;
  return { latitude, longitude };
}
