import { Accuracy, getCurrentPositionAsync, requestForegroundPermissionsAsync } from 'expo-location';

/** Where the device is, to about a hundred metres. It asks for the permission, and fails where there is no position. */
export async function readPosition(): Promise<{ latitude: number; longitude: number } | 'refused'> {
  if (!(await requestForegroundPermissionsAsync()).granted) return 'refused';
  const { latitude, longitude } = (await getCurrentPositionAsync({ accuracy: Accuracy.Balanced })).coords;
  return { latitude, longitude };
}
