/*
 * Gives components the layers, canvas mode, capture info and migrateToAccount value of the quill
 * state, with setters for the last two that go through quill actions.
 */
import { quill } from '../../store/actions/quill';
import { makeDispatcher, makeReader } from '../make-accessor';

export const useLayers = makeReader(({ quill }) => quill.layers);
export const useCanvasMode = makeReader(({ quill }) => quill.canvasMode);

export const useCaptureInfo = makeReader(({ quill }) => quill.captureInfo);
export const useSetCaptureInfo = makeDispatcher(quill.setCaptureInfo);

export const useMigrateToAccount = makeReader(({ quill }) => quill.migrateToAccount);
export const useSetMigrateToAccount = makeDispatcher(quill.setMigrateToAccount);
