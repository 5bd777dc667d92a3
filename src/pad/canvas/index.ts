export { CanvasScreen } from './screen';
