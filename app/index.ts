import { Root } from '@app/Root';
import { registerRootComponent } from 'expo';

registerRootComponent(Root);
