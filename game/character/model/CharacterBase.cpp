/*
 * Loads the pieces of a champ side by side and dresses it when the last one has ended.
 * SetupBaseCharacter starts up to four loads through AttachItem; each raises loading_ and gives it
 * back in EndLoad, and the one that reaches zero spawns or updates the pieces and calls the
 * waiting reports. gearSlotItems holds the pieces that are worn and loadedGearItems their ids, by
 * which a piece that is already on isn't loaded again. When two loads for one place overlap,
 * wishes_ lets the later request win.
 */
#include "game/character/model/CharacterBase.h"

#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/gear/GearUtility.h"

using gear::GearLocation;

namespace character {

namespace {

/// The ending of the colours that plain gear has for opponents. Other gear keeps its own, and so does the champ's own
/// look, which shows where gear has none.
constexpr const char* GuestKit = "guest";

}

void CharacterBase::OnCreated() {
    if (auto animator = Get<Animator>())
        animator->On("PlayUpgradeParticleFX", this, &CharacterBase::PlayUpgradeParticleFX);
}

void CharacterBase::SetupBaseCharacter(const Item& champ, const std::string& headId, const std::string& headAccId,
                                       const std::string& handsAndFeetId, const std::string& bodyId,
                                       const std::string& materialId, bool isGamePlay, bool isRenderCharacter,
                                       std::function<void()> onLoaded) {
    // AttachItem looks up equipped gear in this record, so it has to be set first.
    charModelData = champ;
    isGamePlayCharacter = isGamePlay;
    // A second setup before the first has ended adds its report here, and both are called when the
    // common count reaches zero.
    if (onLoaded) onLoaded_.push_back(std::move(onLoaded));

    ++loading_; // until all four have begun
    AttachItem(GearLocation::Head, headId, materialId, isGamePlay, isRenderCharacter);
    AttachItem(GearLocation::HeadAccessories, headAccId, materialId, isGamePlay, isRenderCharacter);
    AttachItem(GearLocation::Feet, handsAndFeetId, materialId, isGamePlay, isRenderCharacter);
    AttachItem(GearLocation::Body, bodyId, materialId, isGamePlay, isRenderCharacter);
    // Gives back the count taken above; with nothing to load, the champ is dressed and reported
    // right here.
    EndLoad();
}

// Loading.

CharacterBase::Gear CharacterBase::FindEquipped(GearLocation location) const {
    bool isShown = charModelData && charModelData->displayGear;
    return isShown ? charModelData->FindWornGear(gear::GearLocationString::GetString(location)) : nullptr;
}

void CharacterBase::AttachItem(GearLocation location, std::string itemId, std::string materialId, bool isGamePlay,
                               bool isRenderCharacter) {
    // A place without a look of its own is left alone, even when gear is equipped for it.
    if (itemId.empty()) return;
    Gear gear = FindEquipped(location);
    // Gear with only a texture recolours the champ's own piece. Gear with a model replaces it, and
    // on an opponent GuestKit then wins over the gear's texture.
    if (gear && !gear->Display.TextureId.empty()) materialId = gear->Display.TextureId;
    if (gear && !gear->Display.ModelId.empty()) {
        itemId = gear->Display.ModelId;
        if (charModelData->IsOpponent) materialId = GuestKit;
    }
    ++loading_;
    RoutineRunner::IStartRoutine(AttachItemCo(gear, location, itemId, materialId, isGamePlay, isRenderCharacter));
}

// A piece is stored under the location it names itself, its id under the one asked for. Where they
// differ there may be no slot here, and the id alone decides.
bool CharacterBase::Wears(GearLocation location, const std::string& gearId, const std::string& materialId) const {
    auto id = loadedGearItems.find(location);
    auto slot = gearSlotItems.find(location);
    return id != loadedGearItems.end() && id->second == gearId &&
           (slot == gearSlotItems.end() || slot->second->materialId == materialId);
}

Routine CharacterBase::AttachItemCo(Gear gear, GearLocation location, std::string gearId, std::string materialId,
                                    bool isGamePlay, bool isRenderCharacter) {
    // Counted even when the piece is worn already, so that an older load still under way is
    // dropped. If A is asked for and then B, A holds 1 against 2 when it arrives and is released.
    int wish = ++wishes_[location];
    if (!Wears(location, gearId, materialId)) {
        auto load = Content::Instantiate(GearItems::AddressOf(gearId), &Owner());
        co_await load;
        if (wish != wishes_[location]) {
            load->Release();
        } else if (auto item = load->Object() ? load->Object()->Get<GearSlotItem>() : nullptr) {
            Install(item, location, gearId, materialId, isGamePlay);
            if (gear && !isRenderCharacter) SwitchEffect(location, gear->Display.VfxId);
        } else {
            CustomLogger::LogWarning("CharacterBase", "There is no gear to wear at " + GearItems::AddressOf(gearId));
            load->Release();
        }
    }
    // Reached whether the piece was worn, installed, outdated or missing: a count that isn't given
    // back would hold up the dressing and the reports.
    EndLoad();
}

void CharacterBase::Install(Ref<GearSlotItem> item, GearLocation location, const std::string& gearId,
                            const std::string& materialId, bool isGamePlay) {
    RemoveItem(item->gearLocation);
    item->Setup(meshes, materialId, isGamePlay);
    gearSlotItems[item->gearLocation] = item;
    // Comes after RemoveItem, which erases the old id along with the slot.
    loadedGearItems[location] = gearId;
}

void CharacterBase::RemoveItem(GearLocation location) {
    auto slot = gearSlotItems.find(location);
    if (slot == gearSlotItems.end()) return;
    slot->second->Remove(true);
    SwitchEffect(location, "");
    if (auto effect = EffectAt(location).part) effect->RemoveMeshVFX(meshes);
    gearSlotItems.erase(slot);
    loadedGearItems.erase(location);
}

CharacterBase::Effect CharacterBase::EffectAt(GearLocation location) const {
    switch (location) {
        case GearLocation::Feet:
            return {feetVFX, VFXCategory::Foot};
        case GearLocation::Body:
            return {bodyVFX, VFXCategory::Body};
        // Both places share one effect part, so the later change to either is the one that holds.
        case GearLocation::Head:
        case GearLocation::HeadAccessories:
            return {headVFX, VFXCategory::Head};
        default:
            return {};
    }
}

void CharacterBase::SwitchEffect(GearLocation location, const std::string& effectId) {
    if (location == GearLocation::Feet && footstepsSpawner) footstepsSpawner->SetFootstepID(effectId);
    if (auto [part, category] = EffectAt(location); part) part->UpdateVFXID(effectId, category);
}

/// The last one dresses the champ and tells everybody who has asked for it.
void CharacterBase::EndLoad() {
    if (--loading_ > 0) return;
    Guarded("the gear of " + Owner().name, [this] { AllGearLoaded(); });
    // The list is emptied before the calls, as a report may start another setup that adds to it.
    for (auto& report : std::exchange(onLoaded_, {})) report();
}

// Dressing.

GearSlotItem::Items CharacterBase::SlotItems() const {
    GearSlotItem::Items items;
    for (const auto& [location, item] : gearSlotItems) items.push_back(item);
    return items;
}

/// The head comes first: the other pieces take its skin colour.
void CharacterBase::AllGearLoaded() {
    SpawnOrUpdate(GearLocation::Head, CharacterPiece::NoColor);
    for (GearLocation location : {GearLocation::Feet, GearLocation::HeadAccessories, GearLocation::Body})
        SpawnOrUpdate(location, skinColor);
    if (isGamePlayCharacter)
        for (const auto& effect : {headVFX, feetVFX, bodyVFX})
            if (effect) effect->AddMeshVFX(meshes);
    // Set last, because SpawnOrUpdate chooses by it between the first spawning and a change of
    // variants.
    firstLoaded = true;
}

void CharacterBase::SpawnOrUpdate(GearLocation location, Color skin) {
    auto slot = gearSlotItems.find(location);
    if (slot == gearSlotItems.end()) return;
    GearSlotItem& item = *slot->second;
    firstLoaded ? item.VariantUpdate(SlotItems(), skin) : item.Spawn(SlotItems(), skin, false);
    // Without a head piece the previous colour stays.
    if (location == GearLocation::Head) skinColor = item.GetSkinColor();
}

void CharacterBase::SetMaterialOverride(const std::shared_ptr<Material>& materialOverride) {
    // Reaches the pieces worn now; one that is installed later doesn't get the material from here.
    for (const Ref<GearSlotItem>& item : SlotItems()) item->SetMaterialOverride(materialOverride);
}

void CharacterBase::SwitchToStandardMaterial() {
    for (const Ref<GearSlotItem>& item : SlotItems()) item->SwitchToStandardMaterial();
}

// Effects.

void CharacterBase::PlayVFX() {
    for (const auto& effect : {bodyVFX, feetVFX, headVFX})
        if (effect) effect->PlayVFX();
}

void CharacterBase::StopVFX() {
    for (const auto& effect : {bodyVFX, feetVFX, headVFX})
        if (effect) effect->StopVFX();
}

void CharacterBase::PlayUpgradeParticleFX() {
    if (!champUpgradeVFX.empty()) Destroy(Instantiate(champUpgradeVFX, Owner().Root()), upgradeVfxDestroyDelayTime);
}

}
