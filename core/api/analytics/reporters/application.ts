/*
 * Builds the reporters for load times and marketing with `actionReporter`, handing it a `send`
 * that goes through `reportAndLog`, so that each report is logged before it is tracked.
 */
import type { LoadTimes } from '../../../base/logging/load-time-recorder';
import { actionReporter, reportAndLog } from './report';

/**
 * Fields of `LoadTimes` other than these three stay out of the event.
 */
export const loadTimeReporter = actionReporter(
  'LoadTime',
  { firstEnterPage: 'FIRST_ENTER_PAGE', navigationTiming0: 'NAVIGATION_TIMING0' },
  ({ boardId, pageId, timePoints }: LoadTimes) => ({ boardId, pageId, timePoints }),
  (event, properties) => reportAndLog('loadTimeReporter', event, properties),
);

export const marketingReporter = actionReporter(
  'Marketing',
  { click: 'CLICK', close: 'CLOSE', view: 'VIEW' },
  ({ place, campaignName }: { place: string; campaignName: string }) => ({ place, campaignName }),
  (event, properties) => reportAndLog('marketingReporter', event, properties),
);
