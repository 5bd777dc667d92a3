export { DollarRecognizer, type Recognition } from './dollar-recognizer';
