import { type PlanDocument, readPlan } from '@/plans/data/planDocument';

/** For tests: "a b:a c:a,b" makes three steps, of which `b` needs `a`, and `c` needs both. */
export const testPlan = (steps: string, fields: Record<string, object> = {}) =>
  readPlan({
    goal: 'Sail',
    steps: steps.split(' ').map((step) => {
      const [key = '', needs] = step.split(':');
      return { key, title: key.toUpperCase(), mode: 'fast', depends_on: needs?.split(','), ...fields[key] };
    }),
  }) as PlanDocument;

export const planMarker = (name: string, payload: object) => `[PLAN_${name}:${JSON.stringify(payload)}]`;
