// Simulates the configuration that the app requests at its start, even without a session. A test can change it.

import { readFields, readText } from '../../core/read';
import { createSenderSetting } from '../../core/senderSetting';
import type { Area } from '../../core/service';

const initial = {
  androidStoreUrl: '',
  androidMinVersionCode: 0,
  androidLatestVersionCode: 0,
  signedMediaEnabled: false,
};

const mobileConfig: Area = (app, { senders, docs }) => {
  const config = createSenderSetting(senders, initial);

  app.get('/api/mobile/config', async (request) => config.get(request));

  docs.describeTestRoute(
    'PUT /local/mobile-config',
    '{for, androidStoreUrl, androidMinVersionCode, …}: changes the configuration that the app requests when it starts',
  );
  app.put('/local/mobile-config', async (request) => {
    const { for: sender, ...value } = readFields(request.body);
    config.set(readText(sender), { ...initial, ...value });
    return value;
  });
};

export default mobileConfig;
