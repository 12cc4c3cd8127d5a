/*
 * Fills one player's place on the matchmaking screen, either with a known player or with the look
 * of a running search. SetEmpty starts a routine that animates dots in the play style label, and
 * UpdatePlayer stops it before writing the real style there. Play styles are shown as an inline
 * sprite followed by their name.
 */
#include "game/battle/matchmaking/scripts/MatchProfileEntity.h"

#include "engine/text/Strings.h"
#include "game/battle/matchmaking/scripts/BroughtChamp.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterPlayStyle.h"

namespace battle::scripts {

using namespace character;

void MatchProfileEntity::UpdatePlayer(const authentication::LeanUser& user) {
    Item champ = BroughtChamp(user);
    // Only the user's own place falls back to the selected champ; another player without one gets
    // empty champ texts.
    if (!champ && user.IsSelf()) champ = *CharacterDataHandler::SelectedCharacter;
    auto config = champ ? champ->CharacterConfig() : nullptr;
    // If it ran on, its next step would overwrite the play style with dots.
    searchingOpponentCo_.Stop();
    playerChampNameText->text = config && config->display ? StripTags(config->display->Name) : "";
    playerChampStyleText->text = champ ? GetPlayStyleText(*champ) : "";
    ShowFilled(true);
    baseGO->SetActive(true);
    ShowName(user.UserName);
    // The picture is set only if this user's isn't shown already.
    if (!ShowsPictureOf(user)) profilePicUpdater->SetPic(&user, nullptr);
}

void MatchProfileEntity::SetEmpty() {
    ShowFilled(true);
    baseGO->SetActive(true);
    ShowName("...");
    playerChampNameText->text = "SEARCHING";
    playerChampStyleText->text = "";
    profilePicUpdater->SetUnknownPic(); // the last opponent's must not stay
    // On an inactive entity the style line just stays blank.
    if (ActiveAndEnabled()) StartRoutine(searchingOpponentCo_, SearchingOpponent());
}

/// The hidden dots keep the width.
Routine MatchProfileEntity::SearchingOpponent() {
    // Counts 1, 2, 3, 1 and so on. At 1, one visible dot is followed by two transparent ones.
    for (size_t dots = 1;; dots = dots % 3 + 1) {
        playerChampStyleText->text =
            "<size=150>" + std::string(dots, '.') + "<color=#0000>" + std::string(3 - dots, '.');
        co_await Seconds(0.5);
    }
}

std::string MatchProfileEntity::GetPlayStyleText(const CharacterModelInfoData& champ) {
    std::string playStyle = champ.GetNftPlayStyle();
    return GetPlayStyleSpriteData(playStyle).GetFormat() +
           StripTags(CharacterDisplayConfig::GetPlayStyleDisplayName(playStyle));
}

// Returns a member of this entity, not a copy. A style that can't be parsed is logged and gets the
// balanced sprite, as does any style not named here.
InlineTextSpriteData& MatchProfileEntity::GetPlayStyleSpriteData(const std::string& playStyle) {
    auto style = ParseEnum<CharacterPlayStyle>(playStyle);
    if (!style) CustomLogger::LogError(Fill("Couldn't parse {0}", playStyle));
    if (style == CharacterPlayStyle::Baseliner) return baselinerPlayStyleSpriteData;
    if (style == CharacterPlayStyle::Pusher) return pusherPlayStyleSpriteData;
    return style == CharacterPlayStyle::Server ? serverPlayStyleSpriteData : balancedPlayStyleSpriteData;
}

}
