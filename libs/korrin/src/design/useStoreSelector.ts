export { useAppSelector as default } from '@korrin/store/hooks';
