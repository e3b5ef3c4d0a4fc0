import { randomUUID } from 'node:crypto';
import { readFields, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { recipes } from '../../records/recipes';

const recipeWrites: Area = (app, service) => {
  app.post('/api/recipes', async (request, reply) => {
    const { account } = await service.senders.signedIn(request);
    const fields = readFields(request.body);
    if (!readText(fields.title).trim() || !readText(fields.prompt_template).trim()) {
      throw new ServiceError(400, 'INVALID_RECIPE', 'A recipe needs a title and a prompt');
    }
    const recipe = recipes(service).recipes.insert({ ...fields, id: randomUUID(), user_id: account.id });
    return reply.code(201).send({ recipe });
  });
};

export default recipeWrites;
