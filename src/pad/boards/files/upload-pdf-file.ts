import { type AnyBlob, duringSignIn, getApi, uploadFile } from '#core';
import { FileBlob } from '#native/device/file-blob';

/** Hands a PDF to the service, which can make pages or a board of it from then on. */
export async function uploadPdfFile(blob: AnyBlob) {
  const api = getApi();
  const { tempId, url } = await api.getUploadFileUrl();
  if (blob instanceof FileBlob) await duringSignIn(() => uploadFile({ url, blob }));
  else await api.uploadFileWithUrl({ url, blob });
  return api.uploadPdf({ tempId });
}
