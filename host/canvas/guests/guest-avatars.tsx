import { useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react';
import type { Outlook } from '../markers/outlook';
import { toView } from '../viewport/camera';
import type { DrawingGuest, Guests } from './guests';
import './guests.css';

interface Props {
  guests: Guests;
  outlook: Outlook;
  /** The user may not want to see whom the page follows anyway. */
  isFollowedShown: boolean;
}

/** Shows whose ink it is that grows on the page, beside the tip of each pen. */
export function GuestAvatars({ guests, outlook, isFollowedShown }: Props) {
  const drawing = useSyncExternalStore(guests.subscribe, guests.current);
  return drawing
    .filter(({ guest }) => isFollowedShown || guest.guestId !== guests.followedId)
    .map((each) => (
      <GuestAvatar key={each.guest.guestId} drawing={each} guests={guests} outlook={outlook} />
    ));
}

interface AvatarProps extends Pick<Props, 'guests' | 'outlook'> {
  drawing: DrawingGuest;
}

function GuestAvatar({ drawing, guests, outlook }: AvatarProps) {
  const element = useRef<HTMLDivElement>(null);
  const [brokenAddress, setBrokenAddress] = useState('');
  // Pens and the page move in nearly every frame: the view isn't drawn anew for that.
  useLayoutEffect(() => {
    const place = () => {
      const [x, y] = toView(outlook.sight.camera, drawing.at);
      if (element.current) element.current.style.transform = `translate(${x}px, ${y}px)`;
    };
    const [leaveGuests, leavePage] = [guests.subscribe(place), outlook.follow(place)];
    return () => {
      leaveGuests();
      leavePage();
    };
  }, [drawing, guests, outlook]);
  const { displayName, avatarUrl, avatarColor } = drawing.guest;
  const hasPicture = avatarUrl && avatarUrl !== brokenAddress;
  return (
    <div ref={element} className="guest-avatar" role="img" aria-label={displayName}>
      <div style={{ backgroundColor: avatarColor }}>
        {hasPicture ? (
          <img src={avatarUrl} alt="" onError={() => setBrokenAddress(avatarUrl)} />
        ) : (
          initialsOf(displayName)
        )}
      </div>
    </div>
  );
}

const initialsOf = (name: string) =>
  name
    .split(/\s+/)
    .slice(0, 2)
    .map((word) => [...word][0]?.toUpperCase() ?? '')
    .join('');
