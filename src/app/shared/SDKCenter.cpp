/*
 * Answers a wish to invite friends with a short notice.
 */
#include "app/shared/SDKCenter.h"

#include "app/shared/MoveMessage.h"
#include "game/Language.h"

void SDKCenter::inviteFriends() {
  MoveMessage::show(Language::text("common", "notOpen"));
}
