export { PensStyleOption } from './pens-style-option';
export { ViewTypeOption } from './view-type-option';
export { GridPicture, ListPicture } from './view-type-pictures';
