/*
 * Checks that the data shipped with the game are complete enough to play without a server. Both
 * tests start the services, load the shipped data and then follow references through them: from
 * champs to their gear and its abilities, and from gear templates to the effects they name.
 * Changing the shipped content can therefore break these tests without any change in code.
 */
#include "game/character/ShippedData.h"

#include "game/character/BotConfig.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/model/PlainGearEffects.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/gear/GearAbilityManager.h"
#include "game/gear/GearModelInfo.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace character;

// A match can be played with what ships: champs in gear whose templates and abilities are known, and bots. The default
// champ has one slot to open.
TEST(ShippedData, IsEnoughForAMatch) {
    TestApp app;
    core::GameServices::Init();
    ShippedData::Load();

    const Items& champs = CharacterModelInfo::Instance()->Revealed();
    ASSERT_EQ(champs.size(), 2);
    // The first of the champs is the one selected after loading.
    EXPECT_EQ(*CharacterDataHandler::SelectedCharacter, champs[0]);
    auto engine = SceneObject::Make()->Add<gear::GearAbilityManager>();
    for (const Item& champ : champs) {
        // The default champ wears one piece less, because of the slot that is still closed.
        size_t worn = champ->IsDefault() ? 3 : 4;
        EXPECT_EQ(champ->GameplayGear().size(), worn);
        engine->InitializeGearAbilities(champ, true, true, false, false);
        // One activated modifier for each worn piece shows that none was dropped for want of a
        // template or ability.
        EXPECT_EQ(engine->PlayerActivatedStatMods.Size(), worn);
        for (auto stat : {gear::StatModifiers::Power, gear::StatModifiers::Mobility, gear::StatModifiers::Crit})
            EXPECT_GT(engine->GetStatModification(stat, true, true), 10) << EnumName(stat);
    }
    // Each of the four levels of difficulty needs at least two bots to choose from.
    for (int level = 0; level <= 3; ++level)
        EXPECT_GE(std::ranges::count((*CharacterDataHandler::BotConfig)->Config, level, &BotConfig::difficultyLevel),
                  2);
    EXPECT_EQ(CharacterModelInfo::Instance()->GradeLevelMappingData.GetMaxGrade(false), 5);
}

TEST(ShippedData, GearNamesEffectsThatExist) {
    TestApp app;
    core::GameServices::Init();
    ShippedData::Load();
    // A set, so an effect shared by several pieces counts once. Pieces without an effect add the
    // empty id, which is taken out before counting.
    std::set<std::string> named;
    for (auto& gear : gear::GearModelInfo::Instance()->GearTemplateData) named.insert(gear->Display.VfxId);
    named.erase("");
    EXPECT_EQ(named.size(), 5);
    for (const std::string& id : named) {
        for (auto category : {VFXCategory::Footstep, VFXCategory::RacketHit, VFXCategory::RacketSwing}) {
            // Every named effect must exist in all three categories, so the 5 ids make 15 checks.
            // The asset is instantiated too, since an entry alone doesn't prove that it can be
            // shown.
            auto effect = PlainGearEffects::All()->GetVFX(id, category);
            EXPECT_TRUE(effect && Instantiate(effect->VFXAsset)) << id << " " << EnumName(category);
        }
    }
}
