import type { LucideIcon } from 'lucide-react-native';
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Mail from 'lucide-react-native/icons/mail';
import PanelLeft from 'lucide-react-native/icons/panel-left';
import ScanLine from 'lucide-react-native/icons/scan-line';
import { colors } from '../theme';

export interface IconProps {
  color?: string;
  width?: number;
}

/** All icons share a grid of 24 and one weight of line, whatever their size. */
const STROKE = 1.75;

/** An icon of the interface, made of a drawing of the icon library. */
const icon = (Drawing: LucideIcon) =>
  function Icon({ color = colors.text, width = 24 }: IconProps) {
    return <Drawing color={color} width={width} height={width} strokeWidth={STROKE} />;
  };

export type IconView = ReturnType<typeof icon>;

export const BackIcon = icon(ArrowLeft);
export const ChannelsIcon = icon(PanelLeft);
export const MailIcon = icon(Mail);
export const MoreIcon = icon(Ellipsis);
export const ScanIcon = icon(ScanLine);
