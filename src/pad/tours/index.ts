export { MakeTip, type MakeTipProps, type TipPlace } from './make-tip';
export { TipTypes } from './tip-types';
