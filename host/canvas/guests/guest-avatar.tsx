/*
 * Draws a guest's picture, or the initials if there is none, where that guest is drawing. A new
 * drawing renders the view again, while camera moves only write the element's transform.
 */
import { useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react';
import type { Outlook } from '../markers/outlook';
import { toView } from '../viewport/camera';
import type { Guests } from './guests';
import './guests.css';

/** Shows the followed guest where the ink comes from. */
export function GuestAvatar({ guests, outlook }: { guests: Guests; outlook: Outlook }) {
  const drawing = useSyncExternalStore(guests.subscribe, guests.current);
  const element = useRef<HTMLDivElement>(null);
  // Keeps the address rather than a flag, so a guest with another picture gets a new try.
  const [brokenAddress, setBrokenAddress] = useState('');
  useLayoutEffect(() => {
    if (!drawing) return;
    return outlook.follow(({ camera }) => {
      const [x, y] = toView(camera, drawing.at);
      if (element.current) element.current.style.transform = `translate(${x}px, ${y}px)`;
    });
  }, [drawing, outlook]);
  if (!drawing) return null;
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

/**
 * Takes the first two words: "anna maria smith" gives "AM". Spreading a word keeps characters
 * outside the basic plane whole, and an empty name gives an empty text.
 */
const initialsOf = (name: string) =>
  name
    .split(/\s+/)
    .slice(0, 2)
    .map((word) => [...word][0]?.toUpperCase() ?? '')
    .join('');
