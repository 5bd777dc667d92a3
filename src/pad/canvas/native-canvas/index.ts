export { WhiteBoard } from './white-board';
