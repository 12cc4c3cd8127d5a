/*
 * Builds a champ's card once and then fills it for one champ after another. Fill creates a
 * revealed and a locked half side by side and keeps references to their widgets. Initialize
 * computes the stats, stores them with the id, and shows one of the halves; ApplySettings reads
 * both values, so they have to be set first. For a locked champ with a known reveal time a
 * countdown runs in timeRoutine_ and fires OnTimerCompleteAction at its end.
 */
#include "game/inventory/CharacterItem.h"

#include "engine/text/Strings.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Widgets.h"
#include "game/authentication/pictures/OthersProfilePicUpdater.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/model/NFTProperties.h"
#include "game/core/time/ServerCountdown.h"
#include "game/core/time/TimeUtility.h"
#include "game/gear/GearAbilityManager.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace inventory {

using character::CharacterStat;
using character::NFTCategory;
using gear::GearAbilityManager;

namespace {

constexpr int64_t SecondsPerDay = 86'400;
constexpr float SpacingWithoutCategory = -95;

// Ties each stat's caption to the function that computes it and the label that shows it.
// Initialize fills stats_ in this order and SetProperties finds the label by the same index, so
// both have to keep following this table.
const struct {
    const char* name;
    float (*value)();
    Ref<Label> CharacterItem::* label;
} Stats[] = {{"Stamina", &GearAbilityManager::Stamina, &CharacterItem::m_stamina},
             {"Mobility", &GearAbilityManager::Mobility, &CharacterItem::m_agility},
             {"Accuracy", &GearAbilityManager::Accuracy, &CharacterItem::m_accuracy},
             {"Power", &GearAbilityManager::Power, &CharacterItem::m_rally},
             {"Crit", &GearAbilityManager::Crit, &CharacterItem::m_shotmaker}};

// Names the champ's strongest stat. The list is taken by value because everything below the best
// is erased from it; it must not be empty. If nothing was erased, all stats are equal and the
// champ is well rounded. With Stamina 5, Mobility 7, Accuracy 3, Power 7 and Crit 4, three go and
// the result is "Aggro Mobility" or "Aggro Power", picked by chance, so a tie can read differently
// the next time the card is filled.
std::string SkillType(std::vector<CharacterStat> stats) {
    CharacterStat best = *std::max_element(stats.begin(), stats.end());
    if (std::erase_if(stats, [&](const CharacterStat& stat) { return stat < best; }) == 0)
        return CharacterItem::WELL_ROUNDED;
    int chosen = stats.size() == 1 ? 0 : Chance().Range(0, static_cast<int>(stats.size()));
    return Fill("{0} {1}", CharacterItem::AGGRO, stats[chosen].Name);
}

// One look for revealed champs, whose category is None, and one for locked ones. ApplySettings
// picks between them by category.
character::NFTPropertiesConfig Looks() {
    return {{{Rounded(), NFTCategory::None, Tone::Back(), Tone::Quiet(), Tone::Quiet(), Tone::Gold()},
             {Rounded(), NFTCategory::Locked, Tone::Back(), Tone::Back(), Tone::Back(), Tone::Dim()}}};
}

// A pill's label sits on a child of the object that carries the background image, hence the step
// up to the parent.
Ref<Image> GroundOf(const Ref<Label>& pill) { return pill->Owner().Parent()->Get<Image>(); }

void MakeTags(CharacterItem& card, SceneObject& row) {
    card.m_gen = Pill(row, "", Tone::Quiet(), Small);
    card.m_genPanel = GroundOf(card.m_gen);
    // The whole pill, so that hiding it takes the text and its background away together.
    card.m_genType = &card.m_genPanel->Owner();
    Spacer(row);
    SceneObject& id = Row(row);
    // The category and the id share this inner row, whose spacing ApplySettings changes when there
    // is no category to show.
    card.m_idPanelLayoutGroup = id.Get<HorizontalLayout>();
    card.m_type = Pill(id, "", Tone::Quiet(), Small);
    card.m_categoryPanel = GroundOf(card.m_type);
    card.m_id = Pill(id, "", Tone::Quiet(), Small);
    card.m_idPanel = GroundOf(card.m_id);
}

/// Answers the label of the value.
Ref<Label> MakeProperty(SceneObject& row, const char* name) {
    SceneObject& box = Share(Column(row, {.gap = 0, .align = Align::Center}));
    WriteLine(box, name, Small, Tone::Dim());
    return WriteLine(box, "-");
}

void MakeRevealed(CharacterItem& card, SceneObject& column) {
    SceneObject& top = Row(column, {.gap = 20});
    SceneObject& picture = FixSize(MakeWidget<RawImage>("Picture", top), Vec2(180))->Owner();
    card.charImage = picture.Add<profile::OthersProfilePicUpdater>();
    SceneObject& texts = Share(Column(top, {.gap = 4}));
    card.m_name = WriteLine(texts, "", Large);
    card.m_skillType = WriteLine(texts, "");
    SceneObject& traits = Row(texts, {.gap = 8, .inset = 8, .color = Tone::Back()});
    // The row has this image because it was given a color; ApplySettings recolors it later.
    card.m_topPropertyImage = traits.Get<Image>();
    for (const char* trait : {character::TraitType::Character, character::TraitType::Style}) {
        Ref<Label> value = MakeProperty(traits, trait);
        // The component remembers which trait it stands for. SetProperties goes through these rows
        // to find the place for a trait's value.
        card.m_nftProperties.push_back(value->Owner().Add<character::NFTProperties>([&](auto& row) {
            row.traitType = trait;
            row.m_propertyValue = value;
        }));
    }

    card.m_propertyText = Write(column, "Stats with gear", Small, Tone::Dim());
    SceneObject& stats = Row(column, {.gap = 8, .inset = 8, .color = Tone::Back()});
    card.m_bottomPropertyImage = stats.Get<Image>();
    for (const auto& stat : Stats) card.*stat.label = MakeProperty(stats, stat.name);
}

void MakeLocked(CharacterItem& card, SceneObject& row) {
    Icon(row, "lock", 120);
    SceneObject& texts = Share(Column(row, {.gap = 4}));
    Write(texts, "Secret champ", Large);
    SceneObject& time = Row(texts);
    card.m_Revealing = &Write(time, "Revealing in", Normal, Tone::Dim())->Owner();
    card.m_timer = WriteLine(time, "", Normal, Tone::Gold());
    card.m_RevealingSoon = &Write(time, "Revealing soon", Normal, Tone::Gold())->Owner();
    // All texts of the row start hidden. ShowRevealingSoon turns the right ones on once a
    // countdown starts, so a new card without a reveal time shows none of them. The loop ends at
    // the first index without a child.
    for (int i = 0; Ref<SceneObject> text = time.Child(i); ++i) text->SetActive(false);
}

}

void CharacterItem::Fill(SceneObject& item) {
    SceneObject& box = Share(Column(FitHeight(item), {.inset = 20, .color = Tone::Card()}));
    item.Add<CharacterItem>([&](CharacterItem& card) {
        card.m_nftConfig = Looks();
        card.m_bgImage = box.Get<Image>();
        MakeTags(card, Row(box));
        card.m_revealSceneObject = &Column(box, {.gap = 8});
        MakeRevealed(card, *card.m_revealSceneObject);
        card.m_nonRevealSceneObject = &Row(box, {.gap = 20});
        MakeLocked(card, *card.m_nonRevealSceneObject);
    });
}

void CharacterItem::Initialize(const character::Item& champ) {
    // The functions in Stats take no champ and read what the manager worked out last, so this has
    // to come before the loop that calls them.
    GearAbilityManager::Instance->InitializeGearAbilities(champ, true, true, false, false);
    stats_.clear();
    for (const auto& stat : Stats) stats_.push_back({stat.name, stat.value()});
    auto token = champ->CharacterConfig();
    id_ = token->nftId;
    // The card may still be counting down for the champ it showed before. Without this, that
    // countdown would go on writing to the timer and announce its end for the wrong champ.
    timeRoutine_.Stop();
    token->IsNonRevealedNFT() ? ShowNonRevealState(token->RevealTimestamp) : ShowRevealState(champ);
}

void CharacterItem::ShowRevealState(const character::Item& champ) {
    isRevealed = true;
    ShowLocked(false);
    SetProperties(champ);
}

void CharacterItem::ShowNonRevealState(std::optional<int64_t> revealTime) {
    isRevealed = false;
    ShowLocked(true);
    // Without a reveal time no countdown starts, and the card stays locked.
    if (revealTime) StartPersistent(timeRoutine_, CountDown(*revealTime));
}

void CharacterItem::ShowLocked(bool isLocked) {
    ApplySettings(isLocked ? NFTCategory::Locked : GetCategory());
    SetVisible(m_nonRevealSceneObject, isLocked);
    SetVisible(m_revealSceneObject, !isLocked);
    SetVisible(m_genType, !isLocked);
    SetVisible(m_propertyText, !isLocked);
}

void CharacterItem::ApplySettings(NFTCategory category) {
    bool isNamed = category > NFTCategory::Locked;
    // With the category hidden, the negative spacing draws the id pill back over the place that
    // the category would take.
    m_idPanelLayoutGroup->spacing = isNamed ? 0 : SpacingWithoutCategory;
    SetVisible(m_categoryPanel, isNamed);
    m_type->text = isNamed ? EnumName(category) : "";
    m_id->text = "#" + id_;
    m_skillType->text = SkillType(stats_);

    const character::NFTSettings* settings = m_nftConfig.SettingsOf(category);
    // A category without settings keeps the colors and the background the card already has; the
    // texts above are set all the same.
    if (!settings) return;
    m_bgImage->sprite = settings->sprite;
    m_topPropertyImage->color = m_bottomPropertyImage->color = settings->bgColor;
    m_idPanel->color = settings->idPanelColor;
    m_genPanel->color = m_categoryPanel->color = settings->genPanelColor;
    m_skillType->color = m_name->color = settings->skillTypeColor;
}

void CharacterItem::SetProperties(const character::Item& champ) {
    m_name->text = champ->GetCharacterDisplayName(false);
    m_gen->text = "Gen 1";
    // stats_ has one entry for each row of Stats, in the same order, so the index fits both.
    for (size_t i = 0; i < stats_.size(); ++i) (this->*Stats[i].label)->text = ToText(stats_[i].Value);

    auto token = champ->CharacterConfig();
    // Cleared first, because a champ may lack a trait and the rows may still hold the values of
    // the one before.
    for (const auto& row : m_nftProperties) row->SetProperty("-");
    for (const character::Attribute& trait : token->traits) {
        // A trait goes to the first row whose type matches its name. Traits without such a row are
        // not shown.
        auto row = std::ranges::find_if(m_nftProperties,
                                        [&](const auto& one) { return Contains(one->traitType, trait.name.Str()); });
        if (row != m_nftProperties.end()) (*row)->SetProperty(trait.value);
    }
    if (token->display) charImage->SetPic(token->display->profile_url(), true);
}

void CharacterItem::ShowRevealingSoon(bool isSoon) {
    SetVisible(m_timer, !isSoon);
    SetVisible(m_Revealing, !isSoon);
    SetVisible(m_RevealingSoon, isSoon);
}

Routine CharacterItem::CountDown(int64_t revealTime) {
    ShowRevealingSoon(false);
    co_await CountDownTo(revealTime, [this](int left) {
        // The second argument tells whether less than a day is left: false at 90,000 seconds, true
        // at 3,600.
        m_timer->text = TimeUtility::ConvertSecondsToDayHrMinFormat(left, left < SecondsPerDay, true, false);
    });
    ShowRevealingSoon(true);
    (*OnTimerCompleteAction)();
}

}
