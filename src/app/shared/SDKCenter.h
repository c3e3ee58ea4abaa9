#pragma once

// What the phone's platform offers. On a machine without one the player is told so.
namespace SDKCenter {

void inviteFriends();

}  // namespace SDKCenter
