import {
  Accuracy,
  getCurrentPositionAsync,
  getForegroundPermissionsAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location';
import { isAllowed } from '../screen/systemWindows';

/** Where the device is, to about a hundred metres. It asks for the permission, and fails where there is no position. */
export async function readPosition(): Promise<{ latitude: number; longitude: number } | 'refused'> {
  if (!(await isAllowed(getForegroundPermissionsAsync, requestForegroundPermissionsAsync))) return 'refused';
  const { latitude, longitude } = (await getCurrentPositionAsync({ accuracy: Accuracy.Balanced })).coords;
  return { latitude, longitude };
}
