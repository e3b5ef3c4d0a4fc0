// Simulates the report on which features are down or slow. A test can set it.

import { readFields, readText } from '../../core/read';
import { createSenderSetting } from '../../core/senderSetting';
import type { Area } from '../../core/service';

const health: Area = (app, { senders, docs }) => {
  const report = createSenderSetting(senders, { affectedFeatures: [] });

  app.get('/api/health/services', async (request) => report.get(request));

  docs.describeTestRoute(
    'PUT /local/health',
    '{for, affectedFeatures: [{feature, status: "outage"}]}: reports features as down or slow',
  );
  app.put('/local/health', async (request) => {
    const { for: name, ...value } = readFields(request.body);
    report.set(readText(name), { affectedFeatures: [], ...value });
    return value;
  });
};

export default health;
