/*
 * Common ground for tests of reward screens. Small builders turn a name and an amount into a
 * RewardsList entry, and the fixture gives a signed-in player the managers, popup templates,
 * shared views and gear templates such screens draw on. A test acts through the fixture's taps and
 * back key, which run the app for a while afterwards, and then looks at the screen, the callback
 * counter or the lines sent to analytics. The purchase popup tests derive from this fixture too.
 */
#pragma once

#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/text/Fill.h"
#include "game/bi/FakeStrellBi.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/model/References.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/gear/GearModelInfo.h"
#include "game/inventory/rewards/Register.h"
#include "game/rewards/RewardsFlowManager.h"
#include "game/rewards/WaitForPush.h"
#include "game/rewards/popups/RewardPopupManager.h"
#include "game/ui/SharedViews.h"
#include "game/ui/panel/PanelManager.h"
#include "tests/support/Screens.h"
#include "tests/support/SignedInPlayer.h"
#include "tests/support/Touch.h"

namespace rewards {

using gameContent::RewardCharacterType;
using gameContent::RewardsList;
using gameContent::RewardType;

inline RewardsList Amount(std::string currency, float amount) {
    return {.rewardType = RewardType::VirtualCurrency, .amount = amount, .currencyType = currency};
}
inline RewardsList Pass(float amount = 1) { return {.rewardType = RewardType::MintPass, .amount = amount}; }
inline RewardsList Gear(const char* name, float amount = 1, const char* rarity = "") {
    return {.rewardType = RewardType::NFT,
            .amount = amount,
            .CharacterType = RewardCharacterType::GEAR,
            .TemplateName = name,
            .Rarity = rarity,
            .Grade = 2};
}

/// A player with what the start scene has for rewards, and the gear templates "cap" and "boots".
class RewardsTest : public SignedInPlayer {
protected:
    RewardsTest() {
        Register();
        SceneObject::Make()->Add<DeviceBackManager>();
        SceneObject::Make()->Add<PanelManager>();
        SceneObject::Make()->Add<character::References>([](auto& holder) { holder.LootBoxConfig = ChestTemplates(); });
        SceneObject::Make()->Add<RewardPopupManager>(SetPopupTemplates);
        MakeSharedViews();
        ReadJson(R"([{"name": "cap", "subType": "Headwear", "rarity": "EPIC", "setId": "FOX",
                      "abilities": [{"gearAbilityId": "power", "condition": "None"}, {"gearAbilityId": "crit", "condition": "None"}],
                      "display": {"name": "Thunderstorm Champion's Feathered Cap"}},
                     {"name": "boots", "subType": "Feet", "display": {"name": "Boots"}}])",
                 gear::GearModelInfo::Instance()->GearTemplateData);
    }

    // The callback captures this, so it must not be run once the fixture is gone.
    std::function<void()> Count() {
        return [this] { ++callbacks; };
    }
    /// Two taps in a row, and time for what follows.
    void TapTwice(std::string_view text, double seconds = 1.5) {
        Ref<Label> label = LabelReading(text);
        // A failed ASSERT returns from this helper alone; the test that called it goes on with its
        // next line.
        ASSERT_TRUE(label) << text << " isn't among " << testing::PrintToString(ShownTexts());
        // The place is read once, before the first tap, so the second tap lands on the same spot
        // even if the first has removed or covered the label.
        const Vec2 place = label->Place().Position();
        Tap(place);
        Tap(place);
        app.Run(seconds);
    }
    void PressBack() {
        Input::Current->Press(Key::Escape);
        Input::Current->Release(Key::Escape);
        app.Run(0.05);
    }
    // Counts lines, not occurrences: a line that holds the part twice adds one.
    int Sent(const std::string& part) const {
        return std::ranges::count_if(analytics->Sent(), [&](const std::string& line) { return Contains(line, part); });
    }

    // A member initialiser runs before the constructor's body, so the fake is in use before
    // Register and the managers are set up.
    std::shared_ptr<FakeStrellBi> analytics = FakeStrellBi::Use();
    int callbacks = 0;
};

}
