/*
 * Shows a sheet of sample pictures with a button for the user's own files, and resolves with blobs
 * of what was chosen. A single choice is answered by the first press; with several, presses
 * collect in order until the add button or the own files finish it. The sheet answers with samples
 * or files, and only then are samples turned into blobs. Closing the sheet rejects with
 * `Cancelled`.
 */
import ImagePlus from 'lucide-react-native/icons/image-plus';
import { useMemo, useState } from 'react';
import { chooseFiles } from './choose-files';
import { jpegOf } from './jpeg';
import { type SamplePhoto, samplePhotos } from './scenes';
import { ask, Sheet } from './sheet';
import { texts } from './texts';

interface Wish {
  readonly title?: string;
  /** Why there are photos to choose from. */
  readonly hint?: string;
  readonly multiple?: boolean;
  /** Kinds of files that may be picked as well. */
  readonly accept?: string;
  /** Files of the device that stand before its photos. */
  readonly documents?: readonly SamplePhoto[];
}

/** Lets the user choose photos, and gives them in that order. */
export async function choosePhotos({
  title = texts().photos,
  ...wish
}: Wish = {}): Promise<readonly Blob[]> {
  const chosen = await ask<readonly (SamplePhoto | File)[]>(title, (answer) => (
    <Photos {...wish} title={title} onChoose={answer} />
  ));
  // Keeps the order of choice, but one sample that cannot be drawn rejects the whole.
  return Promise.all(
    chosen.map(async (photo) => {
      // The user's own files pass unchanged, in whatever format they have.
      if (photo instanceof File) return photo;
      // A sample document brings its file along; a sample photo is only an SVG address and must be
      // painted first.
      return photo.file ?? jpegOf(await (await fetch(photo.address)).blob());
    }),
  );
}

interface Props extends Wish {
  title: string;
  onChoose: (photos: readonly (SamplePhoto | File)[]) => void;
}

function Photos(props: Props) {
  const { title, hint, multiple = false, accept = 'image/*', documents = [], onChoose } = props;
  const words = texts();
  // Made once for each opened sheet: `chosen` compares by identity, so new objects at each render
  // would never be found in it.
  const photos = useMemo(samplePhotos, []);
  const [chosen, setChosen] = useState<readonly SamplePhoto[]>([]);
  const press = (photo: SamplePhoto) => {
    if (!multiple) onChoose([photo]);
    else if (chosen.includes(photo)) setChosen(chosen.filter((each) => each !== photo));
    else setChosen([...chosen, photo]);
  };
  // Samples pressed before come first: two of them and one own file give three entries in that
  // order.
  const chooseOwn = () =>
    chooseFiles(accept, { multiple }).then(
      (files) => onChoose([...chosen, ...files]),
      // Without a file, the photos are still there to choose from.
      () => {},
    );
  const add = (
    <button
      type="button"
      className="picker-button"
      disabled={chosen.length === 0}
      onClick={() => onChoose(chosen)}
    >
      {words.add}
    </button>
  );
  return (
    <Sheet title={title} action={multiple && add}>
      {hint && <p className="picker-hint">{hint}</p>}
      <div className="picker-photos">
        <button type="button" className="picker-photo" onClick={chooseOwn}>
          <ImagePlus color="currentColor" size={32} strokeWidth={1.5} />
          {words.ownFiles}
        </button>
        {[...documents, ...photos].map((photo) => (
          <button
            key={photo.name}
            type="button"
            className="picker-photo"
            aria-label={photo.name}
            aria-pressed={multiple ? chosen.includes(photo) : undefined}
            onClick={() => press(photo)}
          >
            <img src={photo.address} alt="" />
            {chosen.includes(photo) && (
              // Their order counts.
              <span>{chosen.indexOf(photo) + 1}</span>
            )}
          </button>
        ))}
      </div>
    </Sheet>
  );
}
