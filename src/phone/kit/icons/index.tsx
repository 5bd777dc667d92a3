/*
 * Makes the phone's icons from single drawings of the icon library, all through one factory that
 * sets their default colour, size and line. Pages use the names exported here and not the
 * library's, so a drawing can be exchanged in this place alone.
 */
import type { LucideIcon } from 'lucide-react-native';
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import Check from 'lucide-react-native/icons/check';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import ChevronsUpDown from 'lucide-react-native/icons/chevrons-up-down';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import Clipboard from 'lucide-react-native/icons/clipboard';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import FileDown from 'lucide-react-native/icons/file-down';
import Grip from 'lucide-react-native/icons/grip';
import Info from 'lucide-react-native/icons/info';
import LogOut from 'lucide-react-native/icons/log-out';
import Mail from 'lucide-react-native/icons/mail';
import Menu from 'lucide-react-native/icons/menu';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import MessageCircleCheck from 'lucide-react-native/icons/message-circle-check';
import MonitorSmartphone from 'lucide-react-native/icons/monitor-smartphone';
import PanelLeft from 'lucide-react-native/icons/panel-left';
import ScanLine from 'lucide-react-native/icons/scan-line';
import UserX from 'lucide-react-native/icons/user-x';
import X from 'lucide-react-native/icons/x';
import { colors } from '../theme';

export interface IconProps {
  color?: string;
  /**
   * Serves as the height too, so icons are square.
   */
  width?: number;
}

/** All icons share a grid of 24 and one weight of line, whatever their size. */
const STROKE = 1.75;

/** An icon of the interface, made of a drawing of the icon library. */
const icon = (Drawing: LucideIcon) =>
  function Icon({ color = colors.text, width = 24 }: IconProps) {
    // The stroke is measured in units of the grid, so the line grows with the icon: 1.75 points at
    // a width of 24, and 3.5 at 48.
    return <Drawing color={color} width={width} height={width} strokeWidth={STROKE} />;
  };

/**
 * Taken from the factory, so that bars and buttons accept whatever it makes.
 */
export type IconView = ReturnType<typeof icon>;

export const BackIcon = icon(ArrowLeft);
export const ChannelsIcon = icon(PanelLeft);
export const CheckIcon = icon(Check);
export const MailIcon = icon(Mail);
export const MoreIcon = icon(Ellipsis);
export const ScanIcon = icon(ScanLine);
export const SwitchIcon = icon(ChevronsUpDown);
export const AboutIcon = icon(Info);
export const ClipboardIcon = icon(Clipboard);
/**
 * The drawing is a person with a cross, so it suits removing a user rather than a thing.
 */
export const DeleteIcon = icon(UserX);
export const KeypadIcon = icon(Grip);
export const SignInIcon = icon(MonitorSmartphone);
export const SignOutIcon = icon(LogOut);
export const DownIcon = icon(ChevronDown);
/**
 * This one and the next are plain chevrons, while the way back has an arrow with a shaft.
 */
export const PreviousIcon = icon(ChevronLeft);
export const NextIcon = icon(ChevronRight);
export const ResolveIcon = icon(CircleCheck);
export const ListIcon = icon(Menu);
export const CommentIcon = icon(MessageCircle);
/**
 * The same bubble as `CommentIcon` with a check in it, so the two read as states of one thing.
 */
export const ResolvedIcon = icon(MessageCircleCheck);
export const CloseIcon = icon(X);
export const ExportIcon = icon(FileDown);
