/*
 * Runs one gear place of a champ: what is worn there, its lock, its badge and the taps on it.
 * `Initialize` finds the worn item, shows it or the empty place, and then lays the lock and the
 * event mark over that result. A tap either raises `OnGearSlotClicked` or goes to the lock's view,
 * whose popup leads back through `OnUnlockPopupClosed` and the unlock animation to a fresh
 * `Initialize`. The badge depends on the shared `NewGearLists`, which this code both reads and
 * changes.
 */
#include "game/inventory/gear/GearSlot.h"

#include "engine/routine/Calls.h"
#include "engine/ui/CanvasGroup.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/NftExtensions.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/fue/FueManager.h"
#include "game/gear/GearNotificationHelper.h"
#include "game/gear/GearSlotsIconConfig.h"
#include "game/gear/GearUtility.h"
#include "game/inventory/bi/GearBi.h"
#include "game/inventory/gear/EventGear.h"
#include "game/inventory/gear/LockedGearSlotUiView.h"
#include "game/rewards/popups/GearSlotUnlockAnimation.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/badges/NewNotificationHandler.h"

namespace inventory {

using character::CharacterModelInfo;
using character::CharacterModelInfoData;
using character::Item;
using gear::GearNotificationHelper;
using gear::GearUtility;
using launchpad::NewNotificationHandler;
using launchpad::NewNotificationId;

namespace {

constexpr double BadgeDelay = 2;

bool IsBot(const CharacterModelInfoData& champ) {
    auto config = champ.CharacterConfig();
    return config && config->IsBot();
}

/// A bot's gear is nobody's: its slots name templates.
Item BotGear(CharacterModelInfoData& bot, const std::string& name) {
    // Names that contain "default" stand for the bot's own look, so they count as no gear, just as
    // when the bot doesn't use gear at all.
    if (!bot.useBotGear || Contains(name, "default")) return nullptr;
    const auto& loadout = bot.GameplayGear();
    auto entry = std::ranges::find_if(
        loadout, [&](const character::MicroGearModel& worn) { return EqualsIgnoreCase(worn.templateName, name); });
    // A name that the loadout doesn't list gets grade 0.
    return NftExtensions::GetBotGearModelData(name, entry != loadout.end() ? entry->grade : 0);
}

/// Null when he wears nothing there.
Item WornGear(CharacterModelInfoData& champ, const character::GearSlots& slot) {
    if (slot.gears.empty()) return nullptr;
    // The first owned item of this subtype that the slot names decides. If its parent is another
    // champ or missing, the answer is null at once and the bot's branch below isn't tried.
    for (const Item& gear : CharacterModelInfo::Instance()->GearModelInfoDatas)
        if (gear->gearSubType == slot.gearSubType && std::ranges::count(slot.gears, gear->characterId.Str()))
            return gear->gearParentId && gear->gearParentId == champ.id ? gear : nullptr;
    return IsBot(champ) ? BotGear(champ, slot.gears.front()) : nullptr;
}

}

void GearSlot::OnCreated() {
    if (gearSlotButton) gearSlotButton->onClick.Add(this, &GearSlot::OnGearSlotSelected);
}

void GearSlot::OnDisabled() {
    if (!lockedGearSlotUiView) return;
    lockedGearSlotUiView->OnSlotHidden();
    // A link may lead away while it tells which grade it needs.
    if (lockedGearSlotUiView->toolTip && lockedGearSlotUiView->toolTip->ActiveSelf()) RemoveHighlightCanvas();
}

// The order matters. The category comes first because icons and badge depend on it. `ShowLock`
// follows the gear because a lock hides the parents that were just switched on, and
// `ShowUnmetRequirement` comes after both because it reads which parent is still active.
void GearSlot::Initialize(const Item& champ) {
    GearCategory = GearUtility::ConvertToGearCategory(gearSubType);
    SetSelectedCharacterData(champ);
    const character::GearSlots* slot = champ ? champ->FindGearSlot(EnumName(gearSubType)) : nullptr;
    if (slot)
        ShowGear(champ, WornGear(*champ, *slot));
    else
        SetEmptyGearSlotData();
    ShowLock(champ);
    ShowUnmetRequirement();
    // A locked slot, or one whose unlocking is still under way, shows no badge.
    if (IsSlotLocked() || IsUnlockAnimationRunning)
        UpdateSlotNotification(false);
    else
        SendAnyGearNotificationsByType();
}

void GearSlot::Reset() {
    GearInfoCard::Reset();
    isGearInventoryOpen_ = false;
}

// ---- what it shows

void GearSlot::ShowGear(const Item& champ, const Item& gear) {
    // Set before the card fills itself. Without gear the champ is handed on in its place, so that
    // the card can show his own look.
    IsDefaultGear = !gear;
    SetVisible(gearSlotEmptyParent, false);
    SetVisible(gearSlotEquippedParent, true);
    SetVisible(gearRewardsInfo, true);
    SetVisible(collection, true);
    GearInfoCard::Initialize(gear ? gear : champ);
}

void GearSlot::SetEmptyGearSlotData() {
    SetSprite(gearSubTypeIconImage, GearSlotsIconConfig::SharedIcon(GearCategory));
    SetVisible(gearSlotEmptyParent, true);
    SetVisible(gearSlotEquippedParent, false);
}

void GearSlot::ShowLock(const Item& champ) {
    // Starts from the unlocked look, so a slot that is filled again for another champ doesn't keep
    // the previous lock.
    SetVisible(lockedGearDataParent, false);
    SetColor(slotBgImage, regularBG);
    if (!lockedGearSlotUiView) return;
    // Bots, and champs whose list of slots is empty, have nothing to unlock; the view then drops
    // what it knew of an earlier champ.
    if (champ && !champ->gearSlots.empty() && !IsBot(*champ))
        lockedGearSlotUiView->Initialize(champ, gearSubType, WhileAlive(this, &GearSlot::OnUnlockPopupClosed));
    else
        lockedGearSlotUiView->Forget();
    SetVisible(lockedGearSlotUiView, IsSlotLocked());
    if (IsSlotLocked() && !DisableGearLock) SetSlotLock();
}

void GearSlot::SetSlotLock() {
    SetColor(slotBgImage, lockedBG);
    SetSprite(gearLockedIconImage, GearSlotsIconConfig::SharedIcon(GearCategory));
    SetVisible(lockedGearDataParent, true);
    // Both parents go off, whichever `Initialize` had chosen, so that the locked picture stands
    // alone.
    SetVisible(gearSlotEmptyParent, false);
    SetVisible(gearSlotEquippedParent, false);
    lockedGearSlotUiView->RefreshLayoutImmediate();
}

void GearSlot::ShowUnmetRequirement() {
    auto event = EventGear::Filter();
    bool showsGear = gearSlotEquippedParent && gearSlotEquippedParent->ActiveSelf() && !IsDefaultGear;
    // The mark appears only while an event is chosen, and goes away only for real gear that the
    // event allows. An empty slot, a locked one and the champ's own look therefore count as unmet.
    // The tests are ordered so that the champ is dereferenced only when gear is showing.
    SetVisible(unmetRequirementParent, event && !(showsGear && EventGear::IsAllowed(*event, *CharacterInfoData)));
}

bool GearSlot::IsSlotLocked() const { return lockedGearSlotUiView && lockedGearSlotUiView->IsLocked(); }

// ---- taps

bool GearSlot::CanBeLocked() const { return !DisableGearLock && !(Champ() && IsBot(*Champ())); }

// Taps are ignored while the list is open. A locked slot goes to its unlocking only if the remote
// setting is on; with the setting off it opens the list like any other.
void GearSlot::OnGearSlotSelected() {
    if (isGearInventoryOpen_) return;
    if (IsSlotLocked() && CanBeLocked() && GameServices::RemoteConfig().GetBool(RemoteConfig::GEAR_SLOT_LOCKED))
        return OnLockedSlotSelected();
    // While the guide waits for a slot to be unlocked, a tap on an open slot must not lead away to
    // the list.
    if (fue::FueManager::Instance()->IsStepRunning(Constant::FUE_GEAR_SLOT_UNLOCK)) return;
    (*OnGearSlotClicked)(GearCategory);
    // Blocks further taps until the owner calls `SetIsGearInventoryOpen(false)` or `Reset`.
    isGearInventoryOpen_ = true;
    UpdateSlotNotification(false);
    if (Champ() && !IsBot(*Champ())) GearBi().SendGearSlotClickBi(GearCategory, *Champ());
}

void GearSlot::OnLockedSlotSelected() {
    // Tested again because this method is public and can be called without passing through
    // `OnGearSlotSelected`.
    if (isGearInventoryOpen_ || !IsSlotLocked() || !CanBeLocked()) return;
    auto block = [this](bool active) {
        if (gearSlotUnlockAnimation) gearSlotUnlockAnimation->ActivateBlocker(active);
    };
    // Input stays blocked until the lock's view calls back, so a second tap can't start the same
    // thing twice.
    block(true);
    lockedGearSlotUiView->OnSlotClicked(WhileAlive(this, [block] { block(false); }));
}

void GearSlot::AddHighlightCanvas() {
    // Undoes an earlier lift first, so that calling this twice starts from the normal layering.
    lift_.PutBack();
    lift_.Raise(&Owner(), SORTING_ORDER);
    if (lockedGearSlotUiView) lift_.Raise(lockedGearSlotUiView->toolTip, SORTING_ORDER);
}

void GearSlot::RemoveHighlightCanvas() {
    lift_.PutBack();
    if (gearSlotUnlockAnimation) gearSlotUnlockAnimation->ActivateBlocker(false);
    if (lockedGearSlotUiView) lockedGearSlotUiView->HideTooltip();
}

// ---- unlocking

void GearSlot::OnUnlockPopupClosed() {
    IsUnlockAnimationRunning = false;
    const character::GearSlots* slot = Slot();
    // If the popup closed without the slot being unlocked, or no animation was given, the slot
    // simply stays as it is.
    if (!slot || !slot->slotUnlock || !gearSlotUnlockAnimation) return;
    // The slot is made invisible and untappable while the animation plays over the screen;
    // `OnUnlockAnimationEnded` must undo both.
    Owner().GetOrAdd<CanvasGroup>()->alpha = 0;
    SetInteractable(gearSlotButton, false);
    gearSlotUnlockAnimation->PlayUnlockAnimation(&Owner(), WhileAlive(this, &GearSlot::OnUnlockAnimationEnded),
                                                 EnumName(gearSubType));
}

void GearSlot::OnUnlockAnimationEnded() {
    // The group exists because `OnUnlockPopupClosed` added it. Visibility and taps come back
    // before the champ is looked up, so they return even if he isn't found.
    Get<CanvasGroup>()->alpha = 1;
    SetInteractable(gearSlotButton, true);
    // Fetched again by id, because the slot has to be drawn from the champ's state after the
    // unlocking.
    if (Item champ = character::CharacterDataHandler::GetCharacterById(Champ()->characterId)) Initialize(champ);
}

// ---- the badge

NewNotificationId GearSlot::Badge() const {
    using enum NewNotificationId;
    // Indexed by the numeric value of `gearSubType`, so the order must match that enum, and a new
    // subtype needs an entry here.
    constexpr NewNotificationId ids[] = {HEAD_GEAR_SLOT, OUTFIT_GEAR_SLOT, FEET_GEAR_SLOT, RACKET_GEAR_SLOT};
    return ids[static_cast<int>(gearSubType)];
}

void GearSlot::SendAnyGearNotificationsByType() {
    // Slots made without the animation, such as the pictures, don't look for news at all.
    if (!gearSlotUnlockAnimation) return;
    bool hasNew =
        !gearSlotUnlockAnimation->IsAnimating() && (GearNotificationHelper::NewGearLists->contains(GearCategory) ||
                                                    GearNotificationHelper::HasNewGear(GearCategory));
    UpdateSlotNotification(hasNew || GearNotificationHelper::IsAnyGearUpgradeAvailableInGivenCategory(GearCategory));
}

/// It shows a little after the slot, and goes at once. The badge may also have shown itself.
void GearSlot::UpdateSlotNotification(bool show) {
    if (!gearSlotButton) return;
    // Cancels a badge that is still waiting. Otherwise a slot hidden within the delay would get
    // its badge afterwards.
    badge_.Stop();
    if (show)
        GearNotificationHelper::NewGearLists->insert(GearCategory);
    else
        GearNotificationHelper::NewGearLists->erase(GearCategory);
    if (!show) return NewNotificationHandler::Instance()->Notify(Badge(), false);
    if (Owner().ActiveInHierarchy())
        StartRoutine(badge_, CallAfter(BadgeDelay,
                                       [badge = Badge()] { NewNotificationHandler::Instance()->Notify(badge, true); }));
}

}
