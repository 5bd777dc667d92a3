export { PensStyleOption } from './pens-style-option';
export { ViewTypeOption } from './view-type-option';
