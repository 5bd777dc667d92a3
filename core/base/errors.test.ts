/*
 * Checks how an `ApiError` is classified by status and code together, and how one is built from a
 * failed reply.
 */
import { expect, test } from 'vitest';
import { ApiError, makeApiError, TaskError } from './errors';

// The same code means different things under different statuses: 1003 is told apart by 403 and
// 401, and 1008 counts only with 400.
test.each([
  { status: 403, code: 1003, says: ['isNotAuthenticated'] },
  { status: 401, code: 1003, says: ['isAppNotAuthenticated'] },
  { status: 400, code: 1008, says: ['isCSRFTokenMismatch'] },
  { status: 403, code: 1008, says: [] },
  { status: 0, code: 0, says: [] },
])('status $status with code $code says $says', ({ status, code, says }) => {
  const error = new ApiError();
  // The getters read `details` at each access, so values assigned after construction count.
  Object.assign(error.details, { status, code });
  const properties = [
    'isNotAuthenticated',
    'isAppNotAuthenticated',
    'isCSRFTokenMismatch',
  ] as const;
  expect(properties.filter((property) => error[property])).toEqual(says);
});

test('a refusal keeps what the service said, but not the query of the address', () => {
  const request = { method: 'PUT', url: 'https://files.test/a?signature=secret' };
  const error = makeApiError(request, 403, '{"error":1003,"message":"No","more":1}');
  expect(error.message).toBe('[PUT] https://files.test/a failed with status: 403');
  expect(error.details).toEqual({
    status: 403,
    code: 1003,
    message: 'No',
    json: { error: 1003, message: 'No', more: 1 },
  });
  // A body that isn't JSON adds nothing: the status stays and the code keeps its default of 0.
  expect(makeApiError(request, 502, '<html>').details).toMatchObject({ status: 502, code: 0 });
});

test('a task error is no cancellation until it is made one', () => {
  expect(new TaskError('Late').isCanceled).toBe(false);
});
