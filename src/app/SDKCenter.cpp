/*
 * Answers an invitation of friends with a message and does nothing else.
 */
#include "app/SDKCenter.h"

#include "app/Language.h"
#include "app/MoveMessage.h"

void SDKCenter::inviteFriends() {
  MoveMessage::show(Language::text("common", "notOpen"));
}
