import { createContext, use } from 'react';
import type { MakeTipProps } from './make-tip';
import type { TourType } from './tip-types';

export type TipViewData = Omit<MakeTipProps, 'type' | 'index'>;

export interface TourState {
  readonly step: number;
  onChangeStep(step: number): void;
  readonly maxStep: number;
  /** Over, or not known yet. */
  readonly read: boolean;
  onRead(): void;
  /** Somebody asked for the tour. */
  readonly listen: boolean;
  onListen(): void;
  /** The steps that there is something to point at for. */
  readonly tipViewData: ReadonlyMap<number, TipViewData>;
  registerTipViewData(step: number, data: TipViewData): void;
  unregisterTipViewData(step: number): void;
  /** Takes all touches beside the card. */
  readonly withMask: boolean;
}

export const TipContext = createContext<Readonly<Record<TourType, TourState>> | null>(null);

export function useTips(type: TourType): TourState {
  const states = use(TipContext);
  if (!states) throw new Error('useTipContext should be called under TipContext');
  return states[type];
}
