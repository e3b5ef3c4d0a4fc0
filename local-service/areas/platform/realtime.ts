// The WebSocket of Supabase Realtime, which `core/realtime` simulates.

import { readFields, readText } from '../../core/read';
import { requireRegion } from '../../core/senders';
import type { Area } from '../../core/service';

const realtime: Area = (app, service) => {
  // The region is read from the path before the socket is handed over; from then on,
  // service.realtime handles the connection.
  app.get('/backend/:region/realtime/v1/websocket', { websocket: true }, (socket, request) =>
    service.realtime.connect(socket, requireRegion(request)),
  );

  service.docs.describeTestRoute(
    'POST /local/closed-channels',
    '{for: a user’s id}: closes the user’s realtime channels, as when their token expires',
  );
  app.post('/local/closed-channels', async (request) => {
    // Takes the user's id, and closes the channels without changing the session here.
    service.realtime.closeChannelsOf(readText(readFields(request.body).for));
    return {};
  });
};

export default realtime;
