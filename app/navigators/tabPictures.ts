/*
 * Maps each tab of the older layout to its pictures, by platform and then by focus state, for
 * TabBarIcon to look up. The route type is imported as a type only, so loading the pictures
 * doesn't load the tabs' screens.
 */
import type { ImageSourcePropType } from 'react-native';
import type { TabRoute } from './tabs';

interface Pictures {
  unselected: ImageSourcePropType;
  selected: ImageSourcePropType;
}

/**
 * The `Record` over `TabRoute` makes the compiler demand an entry for every route in `tabs`, so a
 * new tab fails to compile until it has all four pictures. The bundler resolves each `require` at
 * build time, so the paths must stay literal.
 */
export const tabPictures: Record<TabRoute, { phone: Pictures; web: Pictures }> = {
  HomeStack: {
    phone: {
      unselected: require('../assets/tabBar/Home-default-M.png'),
      selected: require('../assets/tabBar/Home-selected-M.png'),
    },
    web: {
      unselected: require('../assets/tabBar/Home-default-M_web.png'),
      selected: require('../assets/tabBar/Home-selected-M_web.png'),
    },
  },
  NetworksStack: {
    phone: {
      unselected: require('../assets/tabBar/Network-default-M.png'),
      selected: require('../assets/tabBar/Network-selected-M.png'),
    },
    web: {
      unselected: require('../assets/tabBar/Network-default-M_web.png'),
      selected: require('../assets/tabBar/Network-selected-M_web.png'),
    },
  },
  HealthStack: {
    phone: {
      unselected: require('../assets/tabBar/Health-default-M.png'),
      selected: require('../assets/tabBar/Health-selected-M.png'),
    },
    web: {
      unselected: require('../assets/tabBar/Health-default-M_web.png'),
      selected: require('../assets/tabBar/Health-selected-M_web.png'),
    },
  },
  HardwareStack: {
    phone: {
      unselected: require('../assets/tabBar/Hardware-default-M.png'),
      selected: require('../assets/tabBar/Hardware-selected-M.png'),
    },
    web: {
      unselected: require('../assets/tabBar/Hardware-default-M_web.png'),
      selected: require('../assets/tabBar/Hardware-selected-M_web.png'),
    },
  },
  SettingsStack: {
    phone: {
      unselected: require('../assets/tabBar/Settings-default-M.png'),
      selected: require('../assets/tabBar/Settings-selected-M.png'),
    },
    web: {
      unselected: require('../assets/tabBar/Settings-default-M_web.png'),
      selected: require('../assets/tabBar/Settings-selected-M_web.png'),
    },
  },
};

/**
 * Has no selected variant. The rail passes it as the override for its account button.
 */
export const accountPicture: ImageSourcePropType = require('../assets/tabBar/account-M-web.png');
