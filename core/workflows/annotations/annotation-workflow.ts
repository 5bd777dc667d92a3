import { annotationDebug } from '../../base/logging/annotation-debug';
import type { ActionOf, AppAction } from '../../store/actions';
import type { Worker } from '../watcher';
import { type Plan, workflow } from '../workflow';

/** Leaves a line under this name in the debug log, and gives the caller the error of a failure. */
const tracedWorkflow =
  (channel: 'Saga' | 'ThreadSaga') =>
  <Type extends AppAction['type']>(
    name: string,
    plan: Plan<ActionOf<Type>>,
  ): Worker<ActionOf<Type>> => {
    const work = workflow<Type>({ errorAs: 'data', ...plan });
    return function* (action) {
      annotationDebug[channel](name, action);
      yield* work(action);
    };
  };

export const annotationWorkflow = tracedWorkflow('Saga');
export const threadWorkflow = tracedWorkflow('ThreadSaga');
