export { Icon, type IconName } from './Icon';
export { Alert, Empty, Status } from './Status';
