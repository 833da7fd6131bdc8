/*
 * Checks at compile time that each cloud type can be assigned to the store's record of the same
 * kind. The records may be looser than the cloud's types but not stricter, so a required field
 * that the cloud leaves optional, or a narrower field type, stops the type check. The expectations
 * have no effect at run time.
 */
import type * as cloud from '@korrin/api/resources';
import { expectTypeOf, test } from 'vitest';
import type * as records from './records';

// Only the type check uses this test. Each record type must accept whatever the cloud's schema allows.
test('records take what the schemas allow', () => {
  expectTypeOf<cloud.Organization>().toExtend<records.Organization>();
  expectTypeOf<cloud.OrgNetwork>().toExtend<records.OrgNetwork>();
  expectTypeOf<cloud.NodeGroup>().toExtend<records.NodeGroup>();
  expectTypeOf<cloud.Device>().toExtend<records.Device>();
  // The names needn't match, because TypeScript compares the fields. A client from the cloud has
  // to fit `NetworkClient`.
  expectTypeOf<cloud.Client>().toExtend<records.NetworkClient>();
  expectTypeOf<cloud.OrvantaDevice>().toExtend<records.ManagedDevice>();
  expectTypeOf<cloud.Vlan>().toExtend<records.Vlan>();
  expectTypeOf<cloud.DHCPSubnet>().toExtend<records.DhcpSubnet>();
  expectTypeOf<cloud.L3FirewallRule>().toExtend<records.L3FirewallRule>();
  expectTypeOf<cloud.ApplianceTrafficShapingRule>().toExtend<records.TrafficShapingRule>();
  expectTypeOf<cloud.Ssid>().toExtend<records.Ssid>();
  expectTypeOf<cloud.AppliancePort>().toExtend<records.AppliancePort>();
  expectTypeOf<cloud.NetworkUsageblocks>().toExtend<records.Useblocks>();
  expectTypeOf<cloud.Admin>().toExtend<records.Admin>();
  expectTypeOf<cloud.AlertSettingsItem>().toExtend<records.AlertSetting>();
});
