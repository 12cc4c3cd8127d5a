#include "game/fue/steps/FueGearEquip.h"

#include "engine/routine/Calls.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/fue/steps/SlotChoice.h"

namespace fue {

bool FueGearEquip::IsWanted() {
    auto card = Card();
    if (card && SlotChoice::IsFilled(card->CharacterInfoData->gearSubType)) return Complete(), false;
    return static_cast<bool>(card);
}

Ref<Rect> FueGearEquip::Target() {
    auto card = Card();
    return card ? card->Get<Rect>() : nullptr;
}

void FueGearEquip::OnShown() {
    listeners_.push_back(inventory::CharacterGearInfoCard::EquipButtonClicked->Add([this] { Complete(); }));
    const int seconds = StepData.DialogBoxes.front().DisplayTime;
    if (seconds > 0) StartRoutine(closing_, CallAfter(seconds, WhileAlive(this, [this] { Complete(); })));
}

}
