/*
 * Joins the floating button and the debug panel, holding the two states they share: whether the
 * panel is open and which environment the button names.
 */
import { useState } from 'react';
import { showDebugEntry } from '#common/build-flags';
import { getServerConfig } from '#core';
import { DebugFloatingButton } from './floating-button';
import { PadDebugPanel } from './panel';

/** What developers and testers look into and switch, in builds that are made for them. */
export function PadDebugMenu() {
  const [isVisible, setIsVisible] = useState(false);
  // The function itself is passed, so it is read once, on mounting. Later changes reach the title
  // only through onEnvironment.
  const [environment, setEnvironment] = useState(getServerConfig);
  return (
    <>
      <PadDebugPanel
        visible={isVisible}
        onRequestClose={() => setIsVisible(false)}
        onEnvironment={setEnvironment}
      />
      {showDebugEntry && (
        <DebugFloatingButton
          title={environment.name || 'env'}
          isOpen={isVisible}
          onPress={() => setIsVisible((now) => !now)}
        />
      )}
    </>
  );
}
