/*
 * Fills a banner with a text and one side's pictures, then triggers its animation. Message items
 * appear only outside a battle and round results only within one; the overload that takes a string
 * shows its text in either case.
 */
#include "game/match/hud/BannerMessage.h"

#include "game/match/scene/GameManager.h"
#include "game/ui/OptionalParts.h"

namespace match {

namespace {

// False while there is no `GameManager`, so message items still appear then.
bool InBattle() { return *GameManager::Instance && (*GameManager::Instance)->InBattle(); }

}

void BannerMessage::ShowBanner(const std::string& message, bool playerCall) {
    SetText(bannerText, message);
    SetSprite(dino, playerCall ? playerDino : opponentDino);
    SetSprite(backgroundColor, playerCall ? playerMessage : opponentMessage);
    Trigger(animator, "Show");
}

void BannerMessage::ShowBanner(const MessageItem& item) {
    if (!InBattle()) ShowBanner(item.message, item.playerCall);
}

void BannerMessage::ShowBattleWinBanner(bool playerWon) {
    if (InBattle()) ShowBanner(playerWon ? "YOU WON THIS ROUND" : "YOU LOST THIS ROUND", playerWon);
}

void BannerMessage::Hide() {
    if (animator) animator->Play("Hidden");
}

}
