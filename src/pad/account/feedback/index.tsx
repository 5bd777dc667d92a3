import { debounce, Log, oneAtATime } from '#core';
import { plimModule } from '#native/plim';
import { showDialog } from '../../kit';
import { FeedbackModal } from './feedback-modal';

async function captureAndAsk(): Promise<void> {
  try {
    const screenshotPath = await plimModule.captureScreen();
    const form: Parameters<typeof showDialog>[0] = ({ hide }) => (
      <FeedbackModal screenshotPath={screenshotPath} onRequestClose={hide} />
    );
    showDialog(form, { disableCloseByOutClick: true });
  } catch (error) {
    Log.errorNR('The screen could not be captured:', error);
  }
}

const start = oneAtATime();

/** Opens the form with a picture of the screen. By then the menu that was tapped has closed. */
export const askForFeedback = debounce(() => start(captureAndAsk), 300);
