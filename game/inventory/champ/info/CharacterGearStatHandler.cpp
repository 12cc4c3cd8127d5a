/*
 * Shows the name and abilities of one piece of gear on a card that slides in from the right edge.
 * `Initialize` sets the champ and category and picks the worn piece or else the champ's default
 * look; a tapped card or another tab leads back through the same paths. Both end in
 * `ShowAbilities`, which fills a fixed set of rows. The champ and category are kept, so that
 * letting go of a card can restore what is worn.
 */
#include "game/inventory/champ/info/CharacterGearStatHandler.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Layout.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/attributes/CharacterInfoPlayStyleAttributeView.h"
#include "game/gear/GearAbilityManager.h"
#include "game/gear/GearModelInfo.h"
#include "game/gear/ShownAbilities.h"
#include "game/inventory/gear/GearEvents.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace character {

using gear::GearCategory;
using gear::GearModelInfo;
using gear::GearModelInfoData;

namespace {

/// A category has the place of its sub-type.
std::string SubTypeOf(GearCategory category) { return EnumName(static_cast<gear::GearSubType>(category)); }

// The store gives a name for the sub-type, and the first template of that sub-type whose name
// contains it is taken. A part of the name is enough, so the order of the templates decides
// between several matches. Null when none fits.
std::shared_ptr<GearModelInfoData> DefaultGearOf(const std::string& subType) {
    std::string name = CharacterModelInfo::Instance()->DetermineDefaultGearToAdd(subType);
    for (const auto& kind : GearModelInfo::Instance()->GearTemplateData)
        if (kind->SubType == subType && Contains(kind->Name, name)) return kind;
    return nullptr;
}

}

Ref<CharacterGearStatHandler> CharacterGearStatHandler::Make(SceneObject& parent) {
    constexpr float width = 300;
    SceneObject& card = Pin(Column(parent, {.gap = 8, .inset = 12, .color = Tone::Card()}), {1, 0.5f}, {width, -1});
    card.name = "GearStats";
    FitHeight(card);
    return card.Add<CharacterGearStatHandler>([&](CharacterGearStatHandler& view) {
        view.uiHolderRT = card.Get<Rect>();
        view.uiTweenNormal = 0;
        // The card starts out hidden: 300 wide plus a margin of 40 puts it 340 to the right of its
        // resting place at 0.
        view.uiTweenTarget = view.uiHolderRT->anchoredPosition.x = width + 40;
        SceneObject& head = Row(card, {.gap = 8});
        view.gearName = Share(Write(head, "", Normal));
        view.infoButton = SignButton(head, "i", Tone::Quiet());
        // Two rows are made, so a piece with three abilities shows its first two.
        for (int i = 0; i < 2; ++i) view.gearStatsList.push_back(CharacterGearStats::Make(card));
        SceneObject& bonus = Column(card, {.gap = 4});
        view.playStyleBonusParent = &bonus;
        view.playStyleAttributeView = MakeAttributeRow<CharacterInfoPlayStyleAttributeView>(bonus, Small);
        view.playStyleActiveBG = &Write(bonus, "Bonus: the champ's own play style", Small - 2, Tone::Gold())->Owner();
        view.playStyleInActiveBG = &Write(bonus, "No play style bonus", Small - 2, Tone::Dim())->Owner();
    });
}

void CharacterGearStatHandler::OnCreated() {
    if (infoButton) infoButton->onClick.Add(this, &CharacterGearStatHandler::ShowGearAbilitiesPopup);
}

/// On a short phone the list leaves little room above it.
void CharacterGearStatHandler::OnFrame() {
    // Measured anew in each frame, since the card's height changes with its rows. With room for
    // 300 and a card of 400 the scale is 0.75; with room for 500 it stays at 1.
    float room = uiHolderRT->Owner().Parent()->Get<Rect>()->Height();
    uiHolderRT->Place().SetLocalScale(std::min(1.0f, room / uiHolderRT->Height()));
}

void CharacterGearStatHandler::Initialize(const Item& champ, GearCategory category) {
    champData_ = champ;
    tabName_ = category;
    if (Item worn = GearInSlot())
        ShowGear(worn);
    else
        ShowDefaultGear();
}

// The slot holds ids, so the piece itself is looked up in the store by sub-type and id. Null
// without a champ, without such a slot, or when no stored piece matches; `Initialize` then shows
// the default look.
Item CharacterGearStatHandler::GearInSlot() const {
    const GearSlots* slot = champData_ ? champData_->FindGearSlot(SubTypeOf(tabName_)) : nullptr;
    if (!slot) return nullptr;
    for (const Item& gear : CharacterModelInfo::Instance()->GearModelInfoDatas)
        if (gear->gearSubType == slot->gearSubType && std::ranges::count(slot->gears, gear->characterId.Str()))
            return gear;
    return nullptr;
}

void CharacterGearStatHandler::OnGearCardSelected(const Item& gear, bool isCardSelected, bool isDefaultGear) {
    // Letting go of a card brings back what the champ wears in this category.
    if (!isCardSelected) return Initialize(champData_, tabName_);
    isDefaultGear ? ShowDefaultGear() : ShowGear(gear);
}

void CharacterGearStatHandler::OnTabSelected(const Text& filterName) {
    // A name that is no category leaves the card as it is.
    if (auto category = ParseEnum<GearCategory>(filterName.Str(), {.anyCase = true})) Initialize(champData_, *category);
}

void CharacterGearStatHandler::ShowGear(const Item& gear) {
    // Kept for the info button, which opens the abilities of this very piece.
    gearModelData_ = gear;
    // Empties the rows first, so that a piece without model info, which ends the method on the
    // next line, doesn't show the abilities of the one before.
    ShowAbilities({});
    if (!gear->GearModelInfo()) return;
    SetText(gearName, gear->GetCharacterDisplayName(false).Str());
    std::vector<std::pair<std::string, int>> levels;
    for (const gear::ShownAbility& ability : gear::ShownAbilities(*gear))
        levels.emplace_back(ability.id, gear::AbilityLevel(*gear, ability.id));
    ShowAbilities(levels);
    SetVisible(playStyleBonusParent, true);
    SetVisible(infoButton, true);
    if (playStyleAttributeView) playStyleAttributeView->SetAttributeData(gear);
    SetPlayStyleActive(champData_ && gear->GetNftPlayStyle() == champData_->GetNftPlayStyle());
}

void CharacterGearStatHandler::ShowDefaultGear() {
    // There is no owned piece behind the default look, so the bonus and the info button go before
    // its kind is even searched for.
    SetVisible(playStyleBonusParent, false);
    SetVisible(infoButton, false);
    ShowAbilities({});
    auto kind = DefaultGearOf(SubTypeOf(tabName_));
    if (!kind) return;
    SetText(gearName, kind->GetDisplayName(false));
    std::vector<std::pair<std::string, int>> levels;
    auto engine = *gear::GearAbilityManager::Instance;
    // The levels come from the ability manager here, as there is no item to ask; without a manager
    // they are 0.
    for (const gear::ShownAbility& ability : gear::ShownAbilities(*kind))
        levels.emplace_back(ability.id, engine ? engine->GetAbilityModWithLevel(*kind, ability.id, nullptr, false) : 0);
    ShowAbilities(levels);
}

void CharacterGearStatHandler::ShowAbilities(const std::vector<std::pair<std::string, int>>& levels) {
    // Goes by the rows, not by the abilities: one ability fills the first row and hides the
    // second, and an empty list hides both.
    for (size_t i = 0; i < gearStatsList.size(); ++i) {
        SetVisible(gearStatsList[i], i < levels.size());
        if (i < levels.size()) gearStatsList[i]->Initialize(levels[i].first, levels[i].second);
    }
    if (uiHolderRT) ForceRebuild(uiHolderRT);
}

void CharacterGearStatHandler::SetPlayStyleActive(bool active) {
    SetVisible(playStyleActiveBG, active);
    SetVisible(playStyleInActiveBG, !active);
}

void CharacterGearStatHandler::ShowPopup(bool show) {
    // A slide that still runs is ended first, or two of them would pull the card to different
    // places.
    slide_.Kill();
    // Switched on before sliding in but switched off only after sliding out, so that both
    // movements can be seen.
    if (show) Owner().SetActive(true);
    slide_ = Tween::MoveAnchoredX(uiHolderRT, show ? uiTweenNormal : uiTweenTarget, TWEEN_TIMER)
                 .OnComplete(WhileAlive(this, [this, show] { Owner().SetActive(show); }));
    ForceRebuild(uiHolderRT);
}

/// A second finger may have taken the gear off in the same frame.
void CharacterGearStatHandler::ShowGearAbilitiesPopup() {
    if (gearModelData_) (*inventory::GearEvents::ShowAbilities)(gearModelData_, champData_, "nft_view");
}

}
