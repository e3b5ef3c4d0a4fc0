import { requireRegion } from '../../core/senders';
import type { Area } from '../../core/service';

const realtime: Area = (app, service) => {
  app.get('/backend/:region/realtime/v1/websocket', { websocket: true }, (socket, request) =>
    service.realtime.connect(socket, requireRegion(request)),
  );
};

export default realtime;
