import BriefcaseBusiness from 'lucide-react-native/icons/briefcase-business';
import Heart from 'lucide-react-native/icons/heart';
import House from 'lucide-react-native/icons/house';
import Network from 'lucide-react-native/icons/network';
import User from 'lucide-react-native/icons/user';
import Users from 'lucide-react-native/icons/users';
import type { RelationMatchType } from './types';

/** As people are asked to choose from them. */
export const RELATION_TILES = [
  { type: 'lover', relationKey: 'relationship_match:relations.lover', Icon: Heart },
  { type: 'friend', relationKey: 'relationship_match:relations.friend', Icon: Users },
  { type: 'family', relationKey: 'relationship_match:relations.family', Icon: House },
  { type: 'leader_subordinate', relationKey: 'relationship_match:relations.leader', Icon: Network },
  { type: 'business_partner', relationKey: 'relationship_match:relations.business', Icon: BriefcaseBusiness },
  { type: 'colleague', relationKey: 'relationship_match:relations.colleague', Icon: User },
] as const satisfies readonly { type: RelationMatchType; relationKey: string; Icon: unknown }[];
