/*
 * Draws one marker as a button at its place on the page, with a sticker's picture or a thread's
 * number on its face. The handlers from useTouch turn taps and drags into calls on the markers,
 * and an active sticker also gets a tag through which its deletion can be requested. Looks are
 * left to the style sheet, which is told the state through data attributes.
 */
import Check from 'lucide-react-native/icons/check';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import SmilePlus from 'lucide-react-native/icons/smile-plus';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { memo } from 'react';
import { stickerPictures } from '#native/canvas/sticker-pictures';
import { type Marker, STICKER, type Sticker, type Thread } from './marker';
import type { Markers } from './markers';
import type { Outlook } from './outlook';
import { texts } from './texts';
import { useTouch } from './use-touch';

/**
 * memo compares these by identity, so a marker must be replaced by a new object to be drawn anew;
 * one changed in place would keep its old look.
 */
interface Props {
  marker: Marker;
  isActive: boolean;
  markers: Markers;
  outlook: Outlook;
}

/** What is seen of a marker. It keeps its size, however large the page appears. */
export const Pin = memo(({ marker, isActive, markers, outlook }: Props) => {
  const touch = useTouch(marker, markers, outlook);
  const { id, subject, footing } = marker;
  // In units of the page. The transform multiplies them by --zoom, so x = 100 at a zoom of 2
  // stands 200px to the right, and zooming needs no new render.
  const [x, y] = footing.at;
  // Kept as a constant so that TypeScript narrows subject wherever it is tested below.
  const isSticker = subject.type === STICKER;
  return (
    <div
      className="marker"
      data-state={id ? stateOf(subject) : 'pending'}
      data-active={isActive}
      style={{ transform: `translate(calc(${x}px * var(--zoom)), calc(${y}px * var(--zoom)))` }}
    >
      <button
        type="button"
        className="marker-face"
        data-shape={isSticker ? 'disc' : 'drop'}
        aria-label={labelOf(marker)}
        aria-pressed={isActive}
        {...touch}
      >
        {isSticker ? <StickerFace {...subject} /> : <ThreadFace {...subject} />}
      </button>
      {isSticker && isActive && id !== '' && (
        <StickerTag {...subject} onDelete={() => markers.requestDeletion(marker)} />
      )}
    </div>
  );
});

/**
 * An order below 0 shows dots in place of a number. Resolved wins over unread: a thread that is
 * both gets the check alone.
 */
const ThreadFace = ({ order, isRead, isResolved }: Thread) => (
  <>
    {order < 0 ? <Ellipsis {...icon} /> : order}
    {!isRead && !isResolved && <span className="marker-badge" />}
    {isResolved && (
      <span className="marker-badge" data-of="resolved">
        <Check color="currentColor" size={10} strokeWidth={4} />
      </span>
    )}
  </>
);

/**
 * A message without a picture of its own is shown as text, and an empty one as the icon.
 */
function StickerFace({ message }: Sticker) {
  const shapes = stickerPictures.get(message);
  if (!shapes) return message || <SmilePlus {...icon} />;
  return (
    <svg aria-hidden="true" viewBox="0 0 32 32" width={22} height={22}>
      {shapes.map(({ fill = 'none', ...shape }) => (
        <path key={shape.d} {...shape} fill={fill} strokeLinecap="round" strokeLinejoin="round" />
      ))}
    </svg>
  );
}

/** Says whose sticker it is, and lets the user take back an own one. */
const StickerTag = ({ creatorName, isOwn, onDelete }: Sticker & { onDelete: () => void }) => (
  <div className="marker-tag">
    <span>{creatorName}</span>
    {isOwn && (
      <button
        type="button"
        className="marker-delete"
        aria-label={texts().deleteSticker}
        onClick={onDelete}
      >
        <Trash2 color="currentColor" size={16} strokeWidth={1.75} />
      </button>
    )}
  </div>
);

/**
 * The components above read this only when they render, after the module has run.
 */
const icon = { color: 'currentColor', size: 20, strokeWidth: 2 };

function stateOf(subject: Thread | Sticker): string {
  if (subject.type === STICKER) return 'set';
  if (subject.isResolved) return 'resolved';
  return subject.isRead ? 'read' : 'unread';
}

function labelOf({ id, subject }: Marker): string {
  const words = texts();
  if (subject.type === STICKER) {
    return id ? `${subject.message} ${words.from} ${subject.creatorName}` : words.newSticker;
  }
  if (!id) return words.newComment;
  // Unlike the badge, the label names both states: thread 3, unread and resolved, is "Comment 3,
  // unread, resolved" in English.
  const states = [!subject.isRead && words.unread, subject.isResolved && words.resolved];
  const name = subject.order < 0 ? words.comment : `${words.comment} ${subject.order}`;
  return [name, ...states.filter((state) => state !== false)].join(', ');
}
