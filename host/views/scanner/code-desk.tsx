/*
 * Offers two ways to a code besides the camera, and both end in `onCode`. A picked picture goes
 * through `codeInFile`, and a failure there only changes the notice; typed text is passed on as it
 * is, without decoding.
 */
import ImagePlus from 'lucide-react-native/icons/image-plus';
import { useLayoutEffect, useRef, useState } from 'react';
import { chooseFiles } from '../../pickers/choose-files';
import { texts } from '../../pickers/texts';
import { codeInFile } from './read-code';
import './scanner.css';

interface Props {
  hasCamera: boolean;
  onCode: (text: string) => void;
}

/** Takes a code as a picture or as text. It lies above the application, which dims the camera's picture. */
export function CodeDesk({ hasCamera, onCode }: Props) {
  const words = texts();
  const desk = useRef<HTMLFormElement>(null);
  // A manual popover stays hidden until it is shown by script; doing so in a layout effect puts it
  // in the top layer before the first paint.
  useLayoutEffect(() => desk.current?.showPopover(), []);
  const [isUnread, setIsUnread] = useState(false);

  const readPicture = async () => {
    // Nothing was picked.
    const [file] = await chooseFiles('image/*').catch(() => []);
    if (!file) return;
    const text = await codeInFile(file).catch(() => undefined);
    // Set on success too, so that a readable picture clears the notice left by an earlier one.
    setIsUnread(!text);
    if (text) onCode(text);
  };
  const readText = (fields: FormData) => {
    const text = fields.get('code');
    // A form field can also be a file or null, hence the check.
    if (typeof text === 'string') onCode(text);
  };

  return (
    <form ref={desk} popover="manual" className="scanner-desk" action={readText}>
      <p aria-live="polite">
        {isUnread ? words.noCode : hasCamera ? words.otherCodes : words.noCameraForCodes}
      </p>
      <button type="button" aria-label={words.codePicture} onClick={readPicture}>
        <ImagePlus color="currentColor" size={22} strokeWidth={1.75} />
      </button>
      <input name="code" required aria-label={words.codeText} placeholder={words.codeText} />
      <button type="submit">{words.readCode}</button>
    </form>
  );
}
