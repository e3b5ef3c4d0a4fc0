import { readFields, readText } from '../../core/read';
import { createSenderSetting } from '../../core/senderSetting';
import type { Area } from '../../core/service';

/** Reports which features are down or slow. Tests can choose them. */
const health: Area = (app, { senders, guide }) => {
  const report = createSenderSetting(senders, { affectedFeatures: [] });

  app.get('/api/health/services', async (request) => report.get(request));

  guide.call('PUT /local/health', '{for, affectedFeatures: [{feature, status: "outage"}]}');
  app.put('/local/health', async (request) => {
    const { for: name, ...value } = readFields(request.body);
    report.set(readText(name), { affectedFeatures: [], ...value });
    return value;
  });
};

export default health;
