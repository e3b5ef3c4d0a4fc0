import { readFields, readList, readText } from '../core/read';
import { perform, type Script, type Step, tool } from './script';

/**
 * Works through a to-do list, with a script for each item. Between two items, the user can put the run on hold and
 * change the rest.
 */
export const followPlan =
  (work: Record<string, Script>): Step =>
  async (run) => {
    let todos = Object.keys(work).map((content) => ({ content, status: 'pending' }));
    const sendPlan = () => run.send({ type: 'plan', todos: todos.map((todo) => ({ ...todo })) });
    sendPlan();

    run.allowHold(true);
    for (;;) {
      const todo = todos.find(({ status }) => status !== 'completed');
      if (!todo) break;
      todo.status = 'in_progress';
      sendPlan();
      await perform(run, work[todo.content] ?? [tool('harness.delegate', { task: todo.content })]);
      todo.status = 'completed';
      sendPlan();

      if (!run.isHoldWanted) continue;
      run.send({ type: 'plan_hold', state: 'held' });
      const answer = await run.waitForAnswer('plan');
      run.allowHold(true);
      run.send({ type: 'plan_hold', state: 'running' });
      // Without an answer in time, the run continues with the old list.
      if (answer) todos = readList(answer.todos).map(readTodo);
      sendPlan();
    }
    run.allowHold(false);
  };

const readTodo = (input: unknown) => {
  const { content, status } = readFields(input);
  return { content: readText(content), status: readText(status, 'pending') };
};
