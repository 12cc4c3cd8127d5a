/*
 * Builds the chest screen from a configured template, starts it, and later opens the reward pages
 * before taking the chest away. `InstantiateLootBox` has to come first, as `Show` and
 * `HideLootbox` work on the chest it stored. Both end in `Close`, which lets the chest play its
 * exit, destroys it and then reports back.
 */
#include "game/rewards/chest/LootBoxHandler.h"

#include "game/character/model/References.h"
#include "game/rewards/chest/LootBoxObject.h"
#include "game/rewards/pages/LootboxRewardsHandler.h"

namespace rewards {

using character::LootBoxConfig;
using character::References;

namespace {

template <class T>
Ref<T> MakeFrom(ContentReference<> LootBoxConfig::* which) {
    std::string address = *References::Instance ? (References::Instance->LootBoxConfig.*which).address : "";
    if (Ref<SceneObject> object = Templates::Has(address) ? Instantiate(address) : nullptr) return object->Get<T>();
    CustomLogger::LogError("Lootbox Reward", Fill("No template for {0}", TypeName<T>()));
    return {};
}

void Close(Ref<LootBoxObject> screen, const Once& done) {
    if (!screen) return done();
    screen->Hide([screen, done] {
        // Tested again because the exit takes time and the chest may have been destroyed
        // meanwhile.
        if (screen) Destroy(&screen->Owner());
        done();
    });
}

}

void LootBoxHandler::InstantiateLootBox(LootBoxType lootBoxType, Callback onShowComplete,
                                        std::function<void(LootBoxType)> onLootboxTap) {
    Once opened(std::move(onShowComplete));
    lootBoxObject = MakeFrom<LootBoxObject>(&LootBoxConfig::lootBoxObject);
    if (lootBoxObject) lootBoxObject->Show(lootBoxType, opened, std::move(onLootboxTap));
}

void LootBoxHandler::Show(const LootBoxRewardData& lootBoxRewardData, Callback onLootBoxRewardComplete,
                          const std::string&) {
    // Captures the chest by value, so the pages close the one they were opened for, even if
    // `lootBoxObject` holds another by then.
    auto close = [screen = lootBoxObject, done = Once(std::move(onLootBoxRewardComplete))] { Close(screen, done); };
    auto pager = lootBoxObject ? MakeFrom<LootboxRewardsHandler>(&LootBoxConfig::lootboxRewardsHandler) : nullptr;
    // Without a chest or without pages the box closes at once, and the callback still comes.
    if (!pager) return close();
    pager->Initialize(lootBoxRewardData, close, WhileAlive(lootBoxObject, &LootBoxObject::UpdateBackgroundGradient));
}

void LootBoxHandler::HideLootbox(Callback onHideComplete) { Close(lootBoxObject, Once(std::move(onHideComplete))); }

bool LootBoxHandler::IsShowing() const { return static_cast<bool>(lootBoxObject); }

}
