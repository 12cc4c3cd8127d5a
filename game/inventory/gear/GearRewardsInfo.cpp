/*
 * Turns the abilities of a piece of gear into a list of rows. `Initialize` throws the old rows
 * away, asks `ShownAbilities` which ids to show, and has `AddReward` clone the original row for
 * each, with a level from `GetAbilityLevel`. The original must live outside this object, since its
 * children are destroyed on each call.
 */
#include "game/inventory/gear/GearRewardsInfo.h"

#include "engine/scene/Clone.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/gear/GearAbilityManager.h"
#include "game/gear/ShownAbilities.h"
#include "game/ui/build/Boxes.h"

namespace inventory {

using gear::GearAbilityManager;

Ref<GearRewardsInfo> GearRewardsInfo::Make(SceneObject& parent) {
    Ref<GearReward> original = GearReward::Make(parent);
    // Only the clones are meant to be seen, so the original stays off and `AddReward` switches
    // each copy on.
    original->Owner().SetActive(false);
    SceneObject& rows = Row(parent, {.gap = 8, .align = Align::Center});
    rows.name = "Abilities";
    return rows.Add<GearRewardsInfo>([&](GearRewardsInfo& info) { info.gearReward = original; });
}

void GearRewardsInfo::Initialize(std::shared_ptr<gear::GearModelInfoData> gear, character::Item record) {
    gearData_ = std::move(gear);
    gearInfoData_ = std::move(record);
    gearRewards_.clear();
    DestroyChildren(&Owner());
    // Without a template the list ends up empty. The check also protects `GetAbilityLevel`, which
    // dereferences `gearData_` without testing it.
    if (!gearData_) return;
    for (const gear::ShownAbility& ability : gear::ShownAbilities(*gearData_)) AddReward(ability.id);
}

void GearRewardsInfo::AddReward(const std::string& abilityId) {
    Ref<GearReward> row = Clone(gearReward, &Owner());
    row->Owner().SetActive(true);
    if (shouldUseSize) row->Get<Rect>()->SetSize(rewardSize);
    // Comes before `Initialize`, which picks the row's colour from the kind that is set here.
    if (!abilityId.empty()) row->ShowAbility(abilityId);
    int level = GetAbilityLevel(abilityId);
    auto icon = GearReward::IconOf(abilityId);
    if (shouldDisplayPercentage)
        row->Initialize(icon, ToText(level), "", true);
    else
        row->Initialize(icon, level, 0, -1, 0, 0);
    gearRewards_.push_back(row);
}

int GearRewardsInfo::GetAbilityLevel(const std::string& abilityId) const {
    auto kind = gearInfoData_ ? gearInfoData_->GearModelInfo() : nullptr;
    // The item's own level is used when rarity-based data is off and its kind has a level for
    // grade 1 or grade 5. In other cases, also when no item is owned, the level is worked out from
    // the template and the ability, and is 0 while there is no manager.
    if (!GearAbilityManager::UseRarityBasedGdmData() && kind && (kind->Grade1Level || kind->Grade5Level))
        return GearAbilityManager::GetAbilityLevel(*gearInfoData_, false);
    auto engine = *GearAbilityManager::Instance;
    return engine ? engine->GetAbilityModWithLevel(*gearData_, abilityId, gearInfoData_.get(), false) : 0;
}

}
