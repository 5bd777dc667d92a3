export { MakeTip, type MakeTipProps } from './make-tip';
export { GridPicture, ListPicture, PensStyleOption, ViewTypeOption } from './options';
export { useTips } from './tip-context';
export { TipTypes } from './tip-types';
export { TipsProvider } from './tips-provider';
