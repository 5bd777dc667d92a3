/*
 * Hands the shared `orTellWith` a way to show a failure: its message, translated, in a toast.
 */
import { orTellWith } from '#common/annotations/requests';
import { type MessageId, T } from '../../i18n';
import { showToast } from '../../kit';

/** Messages that need no values. */
type Failure = Extract<MessageId, `${'comment' | 'sticker'}-${string}-failed`>;

export const orTell = orTellWith<Failure>((failure) => showToast(T(failure)));
