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
    .map((each) => <GuestAvatar key={each.guest.guestId} {...each} outlook={outlook} />);
}

function GuestAvatar({ guest, at, outlook }: DrawingGuest & { outlook: Outlook }) {
  const element = useRef<HTMLDivElement>(null);
  const [brokenAddress, setBrokenAddress] = useState('');
  useLayoutEffect(
    () =>
      outlook.follow(({ camera }) => {
        const [x, y] = toView(camera, at);
        if (element.current) element.current.style.transform = `translate(${x}px, ${y}px)`;
      }),
    [at, outlook],
  );
  const { displayName, avatarUrl, avatarColor } = guest;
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
