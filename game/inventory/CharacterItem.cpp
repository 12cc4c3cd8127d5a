#include "game/inventory/CharacterItem.h"

#include "engine/text/Strings.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Widgets.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharacterStat.h"
#include "game/character/model/NFTProperties.h"
#include "game/core/time/TimeUtility.h"
#include "game/gear/GearAbilityManager.h"
#include "game/profile/OthersProfilePicUpdater.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace inventory {

using character::CharacterStat;
using gear::GearAbilityManager;

namespace {

constexpr int64_t SecondsPerDay = 86'400;

std::string SkillType(std::vector<CharacterStat> stats) {
    CharacterStat best = *std::max_element(stats.begin(), stats.end());
    if (std::erase_if(stats, [&](const CharacterStat& stat) { return stat < best; }) == 0) return "Well Rounded";
    return "Aggro " + stats[stats.size() == 1 ? 0 : Chance().Range(0, static_cast<int>(stats.size()))].Name;
}

void MakeRevealed(CharacterItem& card, SceneObject& column) {
    SceneObject& top = Row(column, {.gap = 20});
    SceneObject& picture = FixSize(MakeWidget<RawImage>("Picture", top), Vec2(150))->Owner();
    card.charImage = picture.Add<profile::OthersProfilePicUpdater>();
    SceneObject& texts = Share(Column(top, {.gap = 2}));
    card.m_name = WriteLine(texts, "", Large);
    card.m_skillType = WriteLine(texts, "", Normal, Tone::Gold());
    SceneObject& traits = Row(texts, {.gap = 20});
    card.m_gen = WriteLine(traits, "", Small, Tone::Dim());
    for (const char* trait : {character::TraitType::Character, character::TraitType::Style}) {
        Ref<Label> value = WriteLine(traits, "", Small, Tone::Dim());
        card.m_nftProperties.push_back(value->Owner().Add<character::NFTProperties>([&](auto& row) {
            row.traitType = trait;
            row.m_propertyValue = value;
        }));
    }

    SceneObject& stats = Row(column, {.gap = 8});
    auto stat = [&](const char* name) {
        SceneObject& box = Share(Column(stats, {.gap = 0, .inset = 8, .color = Tone::Back(), .align = Align::Center}));
        WriteLine(box, name, Small, Tone::Dim());
        return WriteLine(box, "");
    };
    card.m_stamina = stat("Stamina");
    card.m_agility = stat("Mobility");
    card.m_accuracy = stat("Accuracy");
    card.m_rally = stat("Power");
    card.m_shotmaker = stat("Crit");
}

}

Ref<CharacterItem> CharacterItem::Make(SceneObject& column) {
    SceneObject& box = Column(column, {.inset = 20, .color = Tone::Card()});
    box.SetActive(false);
    return box.Add<CharacterItem>([&](CharacterItem& card) {
        card.m_revealSceneObject = &Column(box, {.gap = 16});
        MakeRevealed(card, *card.m_revealSceneObject);
        card.m_nonRevealSceneObject = &Row(box, {.gap = 20});
        Icon(*card.m_nonRevealSceneObject, "lock", 150);
        SceneObject& texts = Share(Column(*card.m_nonRevealSceneObject, {.gap = 4}));
        card.m_Revealing = &Write(texts, "Revealing in", Normal, Tone::Dim())->Owner();
        card.m_timer = WriteLine(texts, "", Large);
        card.m_RevealingSoon = &Write(texts, "Revealing soon", Large)->Owner();
        card.m_RevealingSoon->SetActive(false);
        card.m_id = WriteLine(box, "", Small, Tone::Dim());
        card.m_id->alignment = Align::MiddleRight;
        Pin(card.m_id->Owner(), {1, 1}, {110, 32}, {-16, -8});
    });
}

void CharacterItem::Initialize(const character::Item& champ) {
    auto token = champ->CharacterConfig();
    id_ = token->nftId;
    m_id->text = "#" + id_;
    bool isLocked = token->IsNonRevealedNFT();
    SetVisible(m_revealSceneObject, !isLocked);
    SetVisible(m_nonRevealSceneObject, isLocked);
    timeRoutine_.Stop();
    if (!isLocked) return SetProperties(champ);
    if (token->RevealTimestamp)
        StartPersistent(timeRoutine_, CountDown(*token->RevealTimestamp - TimeUtility::GetServerTime()));
}

void CharacterItem::SetProperties(const character::Item& champ) {
    isRevealed = true;
    GearAbilityManager::Instance->InitializeGearAbilities(champ, true, false, false, false);
    std::vector<CharacterStat> stats;
    auto show = [&](const char* name, const Ref<Label>& label, float value) {
        stats.push_back({name, value});
        label->text = ToText(value);
    };
    show("Stamina", m_stamina, GearAbilityManager::Stamina());
    show("Mobility", m_agility, GearAbilityManager::Mobility());
    show("Accuracy", m_accuracy, GearAbilityManager::Accuracy());
    show("Power", m_rally, GearAbilityManager::Power());
    show("Crit", m_shotmaker, GearAbilityManager::Crit());
    m_skillType->text = SkillType(stats);
    m_name->text = champ->GetCharacterDisplayName(false);
    m_gen->text = "Gen 1";

    auto token = champ->CharacterConfig();
    for (const auto& row : m_nftProperties) row->SetProperty(token->GetTrait(row->traitType));
    if (token->display) charImage->SetPic(token->display->profile_url(), true);
}

Routine CharacterItem::CountDown(int64_t remaining) {
    for (; remaining > 0; --remaining) {
        m_timer->text = TimeUtility::ConvertSecondsToDayHrMinFormat(static_cast<int>(remaining),
                                                                    remaining < SecondsPerDay, true, false);
        co_await Seconds(1);
    }
    SetVisible(m_timer, false);
    SetVisible(m_Revealing, false);
    SetVisible(m_RevealingSoon, true);
    (*OnTimerCompleteAction)();
}

}
