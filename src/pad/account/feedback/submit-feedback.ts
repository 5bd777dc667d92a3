import { deviceInfo } from '#common/device-info';
import { buildSettings, duringSignIn, getApi, Log, RNBuildBlob, uploadFile } from '#core';
import { plimModule } from '#native/plim';
import { T } from '../../i18n';
import { offerToCopy } from '../../kit';

export interface Feedback {
  readonly description: string;
  /** What the user attached; empty paths are passed over. */
  readonly attachments: readonly string[];
}

/** Hands over the logs with what the user attached; the form is closed by then. */
export async function submitFeedback({ description, attachments }: Feedback): Promise<void> {
  let packing = Promise.resolve('');
  try {
    const { url, tempId } = await getApi().getUploadFileUrl();
    // Nobody else is to send it in their name.
    await duringSignIn(async () => {
      packing = plimModule.combineLogFilesToZip(attachments);
      await uploadFile({ url, blob: await RNBuildBlob(await packing, 'application/zip') });
    });
    await getApi().sendPadFeedback({ description, tempId });
  } catch (error) {
    offerToCopy(description, T('feedback-submit-failed'));
    Log.errorNR('Submit feedback failed, error:', error);
  }
  // It goes on when its user signs out.
  const archive = await packing.catch(() => '');
  plimModule.removeFiles([...attachments, archive]);
}

interface SupportTicket {
  email: string;
  description: string;
}

/** Tells the people who help. They answer by mail or not at all, so nobody waits for a reply. */
export function sendSupportTicket({ email, description }: SupportTicket): void {
  const { deviceType, osVersion, appVersion, language, country } = deviceInfo;
  const device = { deviceType, osVersion, appVersion, language, country };
  const fields = [
    { objectTypeId: '0-1', name: 'email', value: email },
    { name: 'TICKET.content', value: description },
    { name: 'TICKET.canvas_device', value: 'Pad' },
    { name: 'TICKET.canvas_meta_info', value: JSON.stringify(device) },
  ];
  fetch(buildSettings.supportForm, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ fields }),
  })
    .then((reply) => reply.text())
    .catch((error) => Log.debug('The support ticket was not sent:', error));
}
