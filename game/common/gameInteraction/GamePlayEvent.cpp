/*
 * Turns an event into JSON text and back, by its RECORD members.
 */
#include "game/common/gameInteraction/GamePlayEvent.h"

namespace gameInteraction {

std::string GamePlayEvent::ToString() const { return WriteJson(*this); }
GamePlayEvent GamePlayEvent::initWithJson(std::string_view text) { return FromJson<GamePlayEvent>(text); }

}
