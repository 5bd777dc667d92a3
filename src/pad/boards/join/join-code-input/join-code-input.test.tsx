/*
 * Runs the join code field in a parent that holds the join state, with a stubbed clipboard and
 * simulated network events. Together the tests pin down when a code is joined: on arrival from the
 * clipboard, with the tenth typed digit, and again after a failure once the network is back.
 */
import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { installModules, sendNativeEvent } from '../../../../../host/testing';
import { renderInKit } from '../../../kit/testing';
import { JoinCodeInput, type JoinStates } from '.';

afterEach(cleanup);

/**
 * Replaced at each render of Parent, so that a test can report a failed join from outside.
 */
let fail = () => {};

function Parent({ onJoin }: { onJoin: () => void }) {
  const [joinState, setJoinState] = useState<JoinStates>('help');
  fail = () => setJoinState('error');
  return <JoinCodeInput onJoin={onJoin} joinState={joinState} setJoinState={setJoinState} />;
}

async function open(copied: string) {
  const setString = vi.fn();
  installModules({ Clipboard: { getString: async () => copied, setString } });
  const onJoin = vi.fn();
  await renderInKit(<Parent onJoin={onJoin} />);
  return { onJoin, setString, input: screen.getByRole<HTMLInputElement>('textbox') };
}

test('a copied code is taken out of the clipboard and joins at once', async () => {
  const { onJoin, setString, input } = await open('123-456-7890');
  await waitFor(() => expect(onJoin).toHaveBeenCalledWith('1234567890'));
  expect(setString).toHaveBeenCalledWith('');
  expect(document.activeElement).not.toBe(input);
  screen.getByText('Joining…');
});

test('a typed code joins with its last digit, and any other text stays in the clipboard', async () => {
  // Twelve digits are no join code, so the field takes the focus and stays empty.
  const { onJoin, setString, input } = await open('+1 234 567 890 12');
  await waitFor(() => expect(document.activeElement).toBe(input));
  const type = (value: string) => fireEvent.change(input, { target: { value } });
  type('12a3-45');
  expect(input.value).toBe('12345');
  // Enter joins only a whole code, and this one has five digits.
  fireEvent.keyDown(input, { key: 'Enter' });
  expect(onJoin).not.toHaveBeenCalled();
  // Cut to its first ten digits, the text completes the code.
  type('123456789012');
  expect(onJoin.mock.calls).toEqual([['1234567890']]);
  // One digit less brings back the state the field started with, here 'help'.
  type('123456789');
  screen.getByText('Have a join code?');
  expect(setString).not.toHaveBeenCalled();
});

test('a code that failed is tried again once there is a network', async () => {
  const { onJoin } = await open('123-456-7890');
  await waitFor(() => expect(onJoin).toHaveBeenCalledOnce());
  const tellNetwork = (connected: boolean) =>
    act(() => sendNativeEvent('networkStateChanged', { connected }));
  // The first attempt is still loading, so a network that comes now must not start a second one.
  tellNetwork(true);
  act(fail);
  tellNetwork(false);
  expect(onJoin).toHaveBeenCalledOnce();
  tellNetwork(true);
  expect(onJoin.mock.calls).toEqual([['1234567890'], ['1234567890']]);
  screen.getByText('Joining…');
});
