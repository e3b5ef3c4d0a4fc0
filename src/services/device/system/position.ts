import {
  Accuracy,
  getCurrentPositionAsync,
  getForegroundPermissionsAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location';
import { ensurePermission } from '../screen/systemWindows';

/** Returns the position to about a hundred metres. Asks for the permission, and rejects if the position is unknown. */
export async function readPosition(): Promise<{ latitude: number; longitude: number } | 'refused'> {
  if (!(await ensurePermission(getForegroundPermissionsAsync, requestForegroundPermissionsAsync)))
    return 'refused';
  const { latitude, longitude } = (await getCurrentPositionAsync({ accuracy: Accuracy.Balanced })).coords;
  return { latitude, longitude };
}
