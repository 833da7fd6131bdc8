export { registerWebDialogs } from '@korrin/components/webDialogs';
