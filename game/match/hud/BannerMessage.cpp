#include "game/match/hud/BannerMessage.h"

#include "game/match/hud/OptionalParts.h"
#include "game/match/scene/GameManager.h"

namespace match {

namespace {

bool InBattle() { return *GameManager::Instance && (*GameManager::Instance)->InBattle(); }

}

void BannerMessage::ShowBanner(const std::string& message, bool playerCall) {
    Write(bannerText, message);
    if (dino) dino->sprite = playerCall ? playerDino : opponentDino;
    if (backgroundColor) backgroundColor->sprite = playerCall ? playerMessage : opponentMessage;
    Trigger(animator, "Show");
}

void BannerMessage::ShowBanner(const MessageItem& item) {
    if (!InBattle()) ShowBanner(item.message, item.playerCall);
}

void BannerMessage::ShowBattleWinBanner(bool playerWon) {
    if (InBattle()) ShowBanner(playerWon ? "YOU WON THIS ROUND" : "YOU LOST THIS ROUND", playerWon);
}

}
