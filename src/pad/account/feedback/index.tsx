import { debounce, duringSignIn, Log, oneAtATime } from '#core';
import { plimModule } from '#native/plim';
import { whenAtRest } from '../../accessors';
import { showDialog } from '../../kit';
import { FeedbackModal } from './feedback-modal';

async function captureAndAsk(): Promise<void> {
  const capturing = plimModule.captureScreen();
  try {
    // The next user is not to see what this one was looking at.
    const screenshotPath = await duringSignIn(() => capturing);
    // Who goes on drawing meanwhile finishes that first.
    await duringSignIn(() => new Promise<void>(whenAtRest));
    const form: Parameters<typeof showDialog>[0] = ({ hide }) => (
      <FeedbackModal screenshotPath={screenshotPath} onRequestClose={hide} />
    );
    showDialog(form, { disableCloseByOutClick: true });
  } catch (error) {
    Log.errorNR('The screen could not be captured:', error);
    await capturing.then(
      (path) => plimModule.removeFiles([path]),
      () => {},
    );
  }
}

const start = oneAtATime();

/** Opens the form with a picture of the screen. By then the menu that was tapped has closed. */
export const askForFeedback = debounce(() => start(captureAndAsk), 300);
