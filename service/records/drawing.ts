/** What stands on a page, in page coordinates; pictures, PDF files and canvases are made from it. */
export type Shape =
  | {
      readonly kind: 'note' | 'box' | 'oval';
      readonly left: number;
      readonly top: number;
      readonly width: number;
      readonly height: number;
      readonly color: string;
      readonly text: string;
    }
  | {
      readonly kind: 'text';
      readonly left: number;
      readonly top: number;
      readonly size: number;
      readonly color: string;
      readonly text: string;
    }
  | {
      readonly kind: 'stroke';
      readonly points: readonly (readonly [x: number, y: number])[];
      readonly width: number;
      readonly color: string;
    };

export type Drawing = readonly Shape[];
