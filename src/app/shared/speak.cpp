/*
 * Plays the sound numbered after the person and shows their words as a message.
 */
#include "app/shared/speak.h"

#include "app/shared/MoveMessage.h"
#include "engine/Sound.h"
#include "game/Items.h"

void speak(int person) {
  Sound::get().play("people/" + std::to_string(person));
  MoveMessage::show(itemRecord(person).text("voice"));
}
