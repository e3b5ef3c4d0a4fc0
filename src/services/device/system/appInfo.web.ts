export const appInfo = {
  androidBuildCode: null as string | null,
  deviceName: 'Browser',
};
