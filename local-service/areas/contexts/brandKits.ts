import { type Fields, readFields } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { access, type ContextRoute } from '../../records/knowledge/access';

/** The brand kit of a context. */
const brandKits: Area = (app, service) => {
  const { open } = access(service);
  const kits = new Map<string, Fields>();

  app.get<ContextRoute>('/api/contexts/:id/brand-kit', async (request) => {
    const brandKit = kits.get((await open(request)).project.id);
    if (!brandKit) throw new ServiceError(404, 'NOT_FOUND', 'This context has no brand kit');
    return { brandKit };
  });

  app.put<ContextRoute>('/api/contexts/:id/brand-kit', async (request) => {
    const { id } = (await open(request, 'edit')).project;
    kits.set(id, { ...kits.get(id), ...readFields(request.body) });
    return { brandKit: kits.get(id) };
  });
};

export default brandKits;
