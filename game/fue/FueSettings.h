/*
 * Describes a tip as plain data: its subject, what the player has learnt by it, its words, its
 * measures and the panel it refers to. Nothing here checks or changes the values, so whoever fills
 * the struct answers for them, and a field left alone keeps the default given here.
 */
#pragma once

#include <string>

#include "engine/data/Enum.h"
#include "game/ui/panel/PanelType.h"

namespace fue {

/// What a tip is about.
ENUM(MsgType, NFT_Owned, NFT_Not_Owned, Basic_Char, Arena, Arena_Play, Arena_Result, Challenge_Claim, Earn_To_Level_Up,
     Claim_Seasonal_Reward, Challenge_Play, Contest_Unlock, Contest_Play, Async_Result, Tournament_Result, Spinner,
     Quick_Play, Challenge_Progress, Unlock_GameMode, Champ_Needed, Spend_Tickets, Saved_Settings, Change_GameMode,
     Practice_mode, Upgrade_Champ, Empty)

/// What a player has learnt.
ENUM(FragmentType, None, NFT_Fragment_Done, Arena_Fragment_Done, Reward_Fragment_Done, Collect_Reward_Fragment_Done,
     Claim_Seasonal_Reward_Fragment_Done, Challenge_Fragment_Done, Bulls_Fragment_Done, Notification_Fragment_Done,
     Profile_Fragment_Done, Spinner_Fragment_Done, Quick_Play_Fragment_Done, Challenge_Progress_Fragment_Done,
     Unlock_GameMode_Fragment_Done, Champ_Needed_Fragment_Done, Spend_Tickets_Fragment_Done,
     Saved_Settings_Fragment_Done, Change_GameMode_Fragment_Done, Practice_mode_Fragment_Done,
     Upgrade_Champ_Fragment_Done)

/// How a tip points at its target.
struct FueSettings {
    FragmentType fragmentType = FragmentType::None;
    // The default is an ordinary subject and not `Empty`, so a tip that leaves this unset counts
    // as one about `NFT_Owned`.
    MsgType msgType = MsgType::NFT_Owned;
    std::string msg;
    float tipBoxHeight = 100, tipYPosition = 0, offset = 0, timeToWaitInSeconds = 2, notchOffset = 0;
    bool markCompleteOnHide = false, pointUpSide = false;
    ui::PanelType referencePanelType = ui::PanelType::None;
};

}
