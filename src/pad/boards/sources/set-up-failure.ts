export { tellSetUpFailure } from '../../account/drives/set-up-failure';
