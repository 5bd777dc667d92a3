export { dataController } from './data-controller';
