#pragma once

#include "engine/data/Enum.h"
#include "game/Namespaces.h"

namespace ui {

/// The pages of the lobby, with the names of their views in analytics.
ENUM_WITH_TEXTS(UiPage, (None, "unknown"), (Playground, "launchpad_view"), (Quests, "challenge_view"),
                (Leaderboard, "leaderboard_view"), (CharacterInventory, "inventory_view"), (CharacterInfo, "nft_view"),
                (CharacterRecruit, "nft_view"), (CharacterRecruitAnimation, "nft_view"), (CharacterManage, "nft_view"),
                (EventSelection, "event_selection_view"), (Shop, "shop_view"), (Wallet, "wallet_view"),
                (Profile, "profile_view"), (Matchmaking, "matchmaking_view"), (GamePlay, "game_view"),
                (Result, "result_view"), (Marketplace, "marketplace_view"), (AgeAndLocation, "profile_view"),
                (Spinner, "spinner"), (PreTourney, "event_selection"), (Settings, "settings_view"),
                (SeasonalShop, "shop_flow"), (BattlePass, "season_milestone_view"), (StoryMode, "story_mode_view"),
                (StoryMissionBrief, "story_loading_view"))

}
