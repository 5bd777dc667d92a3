import { nativeView } from './native-view';

/** Edges and sizes against the holder; `centerX` and `centerY` are offsets from its centre. */
export interface ElementDimension {
  readonly left?: number;
  readonly right?: number;
  readonly top?: number;
  readonly bottom?: number;
  readonly width?: number;
  readonly height?: number;
  readonly centerX?: number;
  readonly centerY?: number;
}

export interface ElementStyle {
  readonly backgroundColor?: string;
  readonly borderColor?: string;
  readonly borderWidth?: number;
  readonly borderRadius?: number;
  readonly overflow?: 'hidden' | 'visible';
  /** An element of opacity 0 takes no taps. */
  readonly opacity?: number;
  readonly color?: string;
  readonly fontSize?: number;
  readonly fontWeight?: string;
  readonly textAlign?: 'left' | 'center' | 'right';
  readonly numberOfLines?: number;
  readonly scale?: number | { readonly x: number; readonly y: number };
}

export interface ElementPath {
  readonly path: string;
  readonly fill: string;
  readonly fillRule?: 'evenodd';
}

export interface ElementTemplate {
  /** By which patches reach the element. */
  readonly key?: string;
  /** None for a plain box. */
  readonly type?: 'touchable' | 'text' | 'image' | 'svg';
  readonly dimension?: ElementDimension;
  readonly style?: ElementStyle;
  /** With "none" taps pass through the element and its children. */
  readonly pointerEvents?: 'auto' | 'none';
  readonly svg?: readonly ElementPath[];
  readonly text?: string;
  readonly children?: readonly ElementTemplate[];
}

/** What a tapped element reports. */
export interface ElementEvent {
  readonly key: string;
  readonly itemId?: string;
  readonly sectionId?: string;
}

export interface ElementPatch {
  readonly text?: string;
  /** The address of a picture. */
  readonly image?: string;
  /** A picture as base64 text without a prefix. */
  readonly base64?: string;
  readonly svg?: readonly ElementPath[];
  readonly style?: ElementStyle;
  readonly dimension?: ElementDimension;
  readonly pointerEvents?: 'auto' | 'none';
  readonly event?: ElementEvent;
  /** What screen readers say of it: whether it is the one on show, and whether it is on. */
  readonly accessibilityState?: { readonly selected?: boolean; readonly checked?: boolean };
}

/** Patches by the key of their element. */
export type ElementPatches = Readonly<Record<string, ElementPatch>>;

export interface CollectionItem {
  readonly itemId: string;
  readonly sectionId?: string;
  readonly draggable?: boolean;
  /** Seconds from the previous to the next patches. */
  readonly duration?: number;
  readonly prevViewsData?: ElementPatches;
  readonly nextViewsData: ElementPatches;
}

export interface CollectionSection {
  readonly sectionId?: string;
  readonly header?: { readonly nextViewsData: ElementPatches };
  readonly droppable?: boolean;
  readonly items: readonly CollectionItem[];
}

export interface Insets {
  readonly left?: number;
  readonly top?: number;
  readonly right?: number;
  readonly bottom?: number;
}

export interface Size {
  readonly width: number;
  readonly height: number;
}

export interface ItemsLayout {
  readonly contentInset?: Insets;
  readonly itemSize: Size;
  readonly estimatedItemSize?: Size;
  readonly headerSize?: { readonly height: number };
  readonly minimumInteritemSpacing: number;
  readonly minimumLineSpacing: number;
  readonly sectionInset: Insets;
  readonly indicatorInset?: Insets;
  readonly duration?: number;
}

export interface WindowFrame extends Size {
  readonly x: number;
  readonly y: number;
}

export interface CollectionPlace {
  readonly itemId?: string;
  readonly sectionId?: string;
}

export interface CollectionEvent extends ElementEvent {
  /** The tapped element in window coordinates, a new record at each tap. */
  readonly touchFrame?: WindowFrame;
  /** Of "moveItem", "moveItems" and "moveSection". */
  readonly source?: CollectionPlace;
  readonly destination?: CollectionPlace;
}

export interface CollectionViewProps {
  properties?: { readonly dragInteractionEnabled: boolean };
  dragPreviewParameters?: {
    readonly backgroundColor: string;
    readonly shadowPath: Size & { readonly borderRadius?: number };
  };
  onEvent?(event: CollectionEvent): void;
}

/** Each call replaces what was set before. */
export interface CollectionViewCommands {
  setItemLayout(template: ElementTemplate): void;
  setSectionHeaderLayout(template: ElementTemplate): void;
  setData(data: { readonly sections: readonly CollectionSection[] }): void;
  setItemsLayout(layout: ItemsLayout): void;
  setLayout(frame: WindowFrame): void;
  scrollToItemAtIndexPath(place: {
    readonly item: number;
    readonly section: number;
    readonly position: 'centeredVertically';
    readonly animated: boolean;
  }): void;
}

/** A list or grid whose items are copies of one template, filled by patches. */
export const NativeCollectionView = nativeView<CollectionViewProps, CollectionViewCommands>(
  'NativeCollectionView',
  {
    setItemLayout: true,
    setSectionHeaderLayout: true,
    setData: true,
    setItemsLayout: true,
    setLayout: true,
    scrollToItemAtIndexPath: true,
  },
);
