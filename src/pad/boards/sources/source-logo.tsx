export { SourceLogo } from '../../account/drives/source-logo';
