/*
 * Lets the player look through the champs over a covered part of the page and choose one. Make
 * builds a stats card with a list beside it, and Open fills the list from the lobby's carousel. A
 * tap on a row goes through LookAt, which keeps the selector, the carousel and the row colours in
 * step. A choice comes back through the selector's ShowDetails to OnDetails, while Back and the
 * device's back key go straight to Close. The flag isOpen_ guards all of these paths.
 */
#include "game/launchpad/home/selector/ChampPicker.h"

#include "engine/ui/Mask.h"
#include "engine/ui/Widgets.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/launchpad/lobby/LaunchpadHandler.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace launchpad {

using character::CharacterDataHandler;
using character::Item;

namespace {

Ref<character::CharacterSpawner> Stage() { return LaunchpadHandler::Instance->characterScroller; }

CharacterSelector::Stat MakeStat(SceneObject& parent, const char* name, Color color) {
    SceneObject& row = Row(parent);
    FixSize(WriteLine(row, name, Small, Tone::Dim()), {104, -1});
    SceneObject& track = Grow(FixSize(MakeWidget<Rect>("Track", row)->Owner(), {-1, 20}));
    RoundGround(track, Tone::Back());
    // The mask cuts the fill to the rounded shape of the track, whatever width the fill is given.
    track.Add<Mask>();
    SceneObject& fill = Stretch(MakeWidget<Rect>("Fill", track)->Owner());
    RoundGround(fill, color);
    Ref<Label> number = FixSize(WriteLine(row, "0"), {48, -1});
    number->alignment = Align::MiddleRight;
    return {number, fill.Get<Rect>()};
}

void FillStats(CharacterSelector& selector, SceneObject& stats) {
    selector.statsPopupParent = stats.Get<Rect>();
    selector.movement = MakeStat(stats, "Movement", Tone::Accent());
    selector.stamina = MakeStat(stats, "Stamina", Tone::Good());
    selector.power = MakeStat(stats, "Power", Tone::Bad());
    selector.accuracy = MakeStat(stats, "Accuracy", Tone::Gold());
    selector.crit = MakeStat(stats, "Crit", Tone::Text());
    selector.description = Write(stats, "", Small);
}

void FillCard(ChampPicker& picker, CharacterSelector& selector, SceneObject& card) {
    SceneObject& middle = FixSize(Row(card, {.gap = 16, .align = Align::UpperLeft}), {-1, 300});
    picker.list = &List(middle, {.gap = 10, .inset = 12});
    FillStats(selector, FixSize(Column(middle, {.gap = 6}), {410, -1}));

    SceneObject& buttons = Row(card);
    // Only Back calls the picker. The other two buttons call the selector, and the picker learns
    // of the result through ShowDetails.
    Share(Tappable(buttons, "Back", Tone::Quiet()))->onClick.Add(&picker, &ChampPicker::Close);
    auto confirm = Share(Tappable(buttons, "Confirm", Tone::Good()));
    auto play = Share(Tappable(buttons, "Select & Play", Tone::Good()));
    confirm->onClick.Add(&selector, &CharacterSelector::Confirm);
    play->onClick.Add(&selector, &CharacterSelector::SelectAndConfirm);
    selector.confirmButton = &confirm->Owner();
    selector.selectAndPlayButton = &play->Owner();
}

}

Ref<ChampPicker> ChampPicker::Make(SceneObject& page, SceneObject& covered) {
    SceneObject& root = Stretch(MakeWidget<Rect>("ChampSelector", page)->Owner());
    return root.Add<ChampPicker>([&](ChampPicker& picker) {
        picker.covered = &covered;
        picker.selector = root.Add<CharacterSelector>([&](CharacterSelector& selector) {
            SceneObject& holder = Stretch(MakeWidget<Rect>("Holder", root)->Owner());
            holder.SetActive(false);
            // Anchors from -1 to 0 put the holder one full page width to the left: on a page 1000
            // wide it spans -1000 to 0, out of sight until the selector shows it.
            holder.Get<Rect>()->anchorMin = {-1, 0};
            holder.Get<Rect>()->anchorMax = {0, 1};
            selector.uiHolder = &holder;
            SceneObject& column = SafeColumn(holder);
            Spacer(column);
            FillCard(picker, selector, Column(column, {.inset = 20, .color = Tone::Card()}));
        });
    });
}

void ChampPicker::OnStart() {
    selector->Initialize(false);
    selector->ShowDetails.Add(this, &ChampPicker::OnDetails);
    // Without a lobby handler nothing is attached, and the picker opens only if Open is called
    // directly.
    if (*LaunchpadHandler::Instance) LaunchpadHandler::Instance->OnChampSelectorWanted.Add(this, &ChampPicker::Open);
}

void ChampPicker::Open() {
    Item selected = *CharacterDataHandler::SelectedCharacter;
    // The exchange stands last, so the picker is marked open only when there is a selected champ
    // and the component is active. A second call while open stops here, which keeps the listener
    // from being registered twice.
    if (!selected || !ActiveAndEnabled() || std::exchange(isOpen_, true)) return;
    DeviceBackManager::RegisterListener(this);
    covered->SetActive(false);
    ListChamps(selected);
    selector->ShowPopup(true);
    selector->SetCharacter(selected);
    selector->Show(true, true);
}

void ChampPicker::Close() {
    // The flag drops before anything else. A second Close does nothing, and if hiding the selector
    // below raises ShowDetails, OnDetails finds the picker closed and doesn't start over.
    if (!std::exchange(isOpen_, false)) return;
    DeviceBackManager::UnregisterListener(this);
    // The lobby or its stage may already be gone. By now the flag and the back listener are
    // released, so leaving early keeps neither behind.
    if (!*LaunchpadHandler::Instance || !Stage()) return;
    SetVisible(covered, true);
    selector->Show(false, true);
    selector->ShowPopup(false);
    // Looking at champs has moved the carousel, so it returns to the one that is really selected.
    Stage()->MoveToSelectedCharacter();
}

bool ChampPicker::OnDeviceBack() {
    Close();
    // The press counts as handled even if the picker was already closed.
    return true;
}

void ChampPicker::ListChamps(const Item& selected) {
    // The list is emptied as its rows are destroyed, so LookAt can't meet a row from an earlier
    // opening.
    for (const Ref<CharacterItem>& item : std::exchange(items_, {})) Destroy(&item->Owner());
    for (int index = 0; index < Stage()->carousel->GetItemCount(); ++index) {
        Item champ = Stage()->ChampAt(index);
        // Places without a champ get no row, so an index into items_ need not match the
        // carousel's.
        if (!champ) continue;
        bool isSelected = champ->characterId == selected->characterId;
        SceneObject& row =
            Row(*list, {.inset = 12, .color = isSelected ? Tone::Accent() : Tone::Quiet(), .align = Align::Center});
        auto item = row.Add<CharacterItem>([&](CharacterItem& made) {
            made.name = WriteLine(row, "");
            made.selectedScale = 1.08f;
        });
        MakeTappable(row)->onClick.Add(item, &CharacterItem::Selected);
        item->Initialize(champ, isSelected);
        item->CharacterSelected.Add(this, &ChampPicker::LookAt);
        items_.push_back(item);
    }
}

void ChampPicker::LookAt(const Item& champ) {
    if (!isOpen_) return;
    selector->SelectCharacter(champ);
    // The carousel is moved by display name, since rows and carousel places may differ in number.
    Stage()->carousel->SnapToItem(champ->GetCharacterDisplayName(false).Str(), false, false, true);
    for (const Ref<CharacterItem>& item : items_) {
        item->isSelected = item->CharacterConfig == champ;
        item->Get<Image>()->color = item->isSelected ? Tone::Accent() : Tone::Quiet();
        item->SelectedUpdated();
    }
}

void ChampPicker::OnDetails(bool show, bool) {
    if (show || !isOpen_) return;
    // The choice is handed to the stage before Close, which ends by moving to the selected
    // character. In the other order the carousel would first return to the former champ.
    Stage()->OnCharacterSelected(selector->SelectedCharacterModelInfoData, false, false, true);
    Close();
}

}
