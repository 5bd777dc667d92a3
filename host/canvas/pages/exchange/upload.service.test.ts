/*
 * Uploads to a running service through `uploadPicture`, which makes two requests for a picture:
 * one for a token, then one with the file. Two kinds of failure are told apart: UnusablePicture
 * when the service has turned down the content, and another error when no answer came.
 */
import { createCanvas } from '@napi-rs/canvas';
import { expect, onTestFinished, test, vi } from 'vitest';
import { startService } from '../../../../service';
import { cookieFetch } from '../../../../service/testing/cookie-fetch';
import { devTool } from '../../../../service/testing/dev-tool';
import { TestUser } from '../../../../service/testing/test-user';
import { UnusablePicture } from './pictures';
import { uploadPicture } from './upload';

test('a picture lies at the service for everybody, if it is one', async () => {
  // `uploadPicture` calls the global fetch with credentials included, but Node's own keeps no
  // cookies between requests.
  vi.stubGlobal('fetch', cookieFetch());
  const service = await startService({ port: 0, quiet: true });
  onTestFinished(async () => {
    vi.unstubAllGlobals();
    vi.restoreAllMocks();
    await service.close();
  });
  const maya = await TestUser.signIn(service, 'maya@test.example');
  const boardId = (await maya.call('POST /boards', { json: {} })).body.board_id;
  const target = { restBaseUrl: `${service.url}/v1`, boardId };

  const bytes = new Uint8Array(createCanvas(20, 10).toBuffer('image/png'));
  const address = await uploadPicture(target, new Blob([bytes]));
  expect(new Uint8Array(await (await fetch(address)).arrayBuffer())).toEqual(bytes);
  const upload = uploadPicture(target, new Blob(['no picture']));
  await expect(upload).rejects.toThrow(UnusablePicture);

  // Without an answer there is nothing to say about the picture.
  const { timeout } = AbortSignal;
  // `timeout` was taken before the spy, so the mock reaches the real one and not itself; 500 ms
  // replace the 300,000 of an upload.
  vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => timeout.call(AbortSignal, 500));
  const silence = { kind: 'silent', path: '/v1/files/file', method: 'POST' };
  await devTool(service, 'faults', silence);
  await expect(uploadPicture(target, new Blob([bytes]))).rejects.not.toThrow(UnusablePicture);
  // From here already the request for the token fails.
  await service.close();
  await expect(uploadPicture(target, new Blob([bytes]))).rejects.not.toThrow(UnusablePicture);
});
