/*
 * Puts a champ together from its metadata. SetupCharacter and UpdateGear both run
 * SetupCharacterCo, which waits for the gear templates, turns traits into ids through the mapping
 * tables, starts the loads of body, face and props, and sets up the animator only when they have
 * ended. The functions that start a load return whether there is one to wait for, and the routine
 * counts by that. Late results are checked against the present state: currentFaceExpression for
 * faces, and attachedProps_, with one entry for each attach point, for props that failed.
 */
#include "game/character/model/CharacterModel.h"

#include "engine/text/Strings.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/model/CharacterModelOptions.h"
#include "game/character/model/NFTAttributeMapping.h"
#include "game/character/model/NFTProps.h"
#include "game/character/model/PropAttachmentAdjuster.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/device/PerformanceManager.h"
#include "game/core/presentation/Layer.h"
#include "game/core/utilities/Reporter.h"
#include "game/gear/GearModelInfo.h"

namespace character {

namespace {

/// Empty until the app has loaded it.
const NFTAttributeMapping& Mapping() {
    static const NFTAttributeMapping Empty;
    return *CharacterDataHandler::NFTAttributeMaps ? **CharacterDataHandler::NFTAttributeMaps : Empty;
}

/// The model's first skin stands in for one that it doesn't have. Null for an unknown model.
const NFTMappingEntry* FindSkin(const std::string& model, const std::string& mood) {
    for (const NFTColorMappingEntry& colors : Mapping().CharacterColorMappings) {
        // An entry without skins is passed over, so front() below has something to return.
        if (colors.id != model || colors.value.empty()) continue;
        auto skin = std::ranges::find(colors.value, mood, &NFTMappingEntry::id);
        // With the skins "Red" and "Gold", asking for "Blue" gives "Red". SetupBody notices this
        // by the differing id.
        return skin != colors.value.end() ? &*skin : &colors.value.front();
    }
    return nullptr;
}

// An empty name makes AttachItem leave the place alone.
std::string NameOf(const Ref<GearSlotItem>& item) { return item ? item->Owner().name : ""; }

bool AffordsDynamicBones() { return PerformanceManager::PerformanceLevel() > DevicePerformanceLevel::Low; }

void Call(const CharacterModel::Done& onLoaded) {
    if (onLoaded) onLoaded();
}

/// Also for a model that is destroyed meanwhile: whoever counts the champs that are loading goes on.
Routine Report(Routine assembly, CharacterModel::Done onLoaded) {
    co_await assembly;
    Call(onLoaded);
}

}

ContentReference<> CharacterModel::TemplateOf(const CharacterModelInfoData& champ) {
    const auto& models = *CharacterDataHandler::CharacterModelOptions;
    if (!models) return {};
    return models->GetModel(NFTAttributeMapping::ValueOf(Mapping().CharacterMapping, champ.Name().Str()));
}

// Putting the champ together.

void CharacterModel::SetupCharacter(const Item& charModelData, bool isGamePlay, bool isRenderCharacter,
                                    bool updateAnimator, Done onLoaded, bool isStoryCharacter) {
    // A model that is switched off isn't assembled, but the caller still hears that it is over.
    if (!Owner().ActiveInHierarchy()) return Call(onLoaded);
    // Not on the component: a model that is switched off meanwhile still has to report.
    RoutineRunner::IStartRoutine(
        Report(SetupCharacterCo(charModelData, isGamePlay, isRenderCharacter, true, updateAnimator, isStoryCharacter),
               std::move(onLoaded)));
}

// Reloads only the body and the racket: face, crown, accessory and animation id stay as the last
// full setup left them. Unlike SetupCharacter it also starts on an inactive model.
void CharacterModel::UpdateGear(const Item& charModelData, bool isGamePlay, bool updateAnimator, Done onLoaded) {
    RoutineRunner::IStartRoutine(
        Report(SetupCharacterCo(charModelData, isGamePlay, false, false, updateAnimator, false), std::move(onLoaded)));
}

Routine CharacterModel::SetupCharacterCo(Item charModelData, bool isGamePlay, bool isRenderCharacter, bool reloadAll,
                                         bool updateAnimator, bool isStoryCharacter) {
    co_await Until([] { return *gear::GearModelInfo::AreAllTemplatesDataLoaded; });
    charOption = charModelData->CharacterConfig();
    gameplayCharacter = isGamePlay;
    storyCharacter = isStoryCharacter;

    // Shared with the callbacks, which may come at any later time. A load that ends at once can
    // raise ended before begun is raised, so the two are compared only after all loads have been
    // started.
    auto loads = std::make_shared<Loads>();
    Done loaded = [loads] { ++loads->ended; };
    loads->begun += SetupBody(charModelData, isRenderCharacter, loaded);
    if (reloadAll) {
        auto feels = NFTAttributeMapping::Find(Mapping().ExpressionMapping, GetAttribute(TraitType::Expression));
        defaultFaceExpression = feels ? feels->value : "neutral";
        loads->begun += SetFace(defaultFaceExpression, loaded);
        if (charOption && charOption->FoundersCrown()) {
            // Counted by hand before the start. AddCrown has to call loaded in the end, or the
            // wait below doesn't finish.
            ++loads->begun;
            AddCrown(loaded);
        } else {
            RemoveProp(PropAttachPoint::Hat);
        }
        loads->begun += AddAccessory(loaded);
        animationId = NFTAttributeMapping::ValueOf(Mapping().AnimationMapping, GetAttribute(TraitType::Animation));
    }
    // The racket can be equipped gear, so it is renewed even when only the gear is updated.
    loads->begun += AddRacket(charModelData, loaded);
    co_await Until([loads] { return loads->ended >= loads->begun; });

    if (!isRenderCharacter) EnableDynamicBones(AffordsDynamicBones());
    if (updateAnimator) co_await SetupAnimator();
}

/// False when there is nothing to wait for.
bool CharacterModel::SetupBody(const Item& charModelData, bool isRenderCharacter, const Done& onLoaded) {
    std::string model = GetModelName(), mood = GetAttribute(TraitType::Color);
    const NFTMappingEntry* skin = FindSkin(model, mood);
    // A substitute skin is logged as well, but only a missing skin or a missing body stops the
    // setup.
    if (!skin || skin->id != mood || !characterBase) {
        CustomLogger::LogError("Failed to find skin for character: " + model + ", skin: " + mood);
        Reporter::SaveAutoLogs("SkinLoadFailed_" + model + "_" + mood);
    }
    if (!skin || !characterBase) return false;
    characterBase->SetupBaseCharacter(charModelData, NameOf(gearHead), NameOf(gearHeadAcc), NameOf(gearFeet),
                                      NameOf(gearBody), skin->value, gameplayCharacter, isRenderCharacter, onLoaded);
    return true;
}

// The champ's metadata.

std::string CharacterModel::GetAttribute(const std::string& attribute) const {
    // The first trait of that name counts, whatever the case of its letters; an empty result means
    // that there is none.
    if (charOption)
        for (const Attribute& trait : charOption->traits)
            if (EqualsIgnoreCase(trait.name, attribute)) return trait.value;
    CustomLogger::LogWarning("Failed to find attribute: " + attribute);
    return "";
}

std::string CharacterModel::GetModelName() const {
    return NFTAttributeMapping::ValueOf(Mapping().CharacterMapping, GetAttribute(TraitType::Character));
}

// Looks at the values of all traits, whatever their names.
bool CharacterModel::IsNftTraitMatched(std::string_view value) const {
    return charOption && std::ranges::any_of(charOption->traits, [&](const Attribute& trait) {
               return EqualsIgnoreCase(trait.value, value);
           });
}

bool CharacterModel::IsGenerationMatched(int unlockLevel, std::string_view comparisonOperator) const {
    // Without metadata the generation counts as 0.
    int generation = charOption ? charOption->GetGeneration() : 0;
    if (comparisonOperator == ">") return generation > unlockLevel;
    if (comparisonOperator == ">=") return generation >= unlockLevel;
    if (comparisonOperator == "<") return generation < unlockLevel;
    if (comparisonOperator == "<=") return generation <= unlockLevel;
    // An unknown operator doesn't restrict: with generation 2 and level 3, "==" gives false but
    // "=" gives true.
    return comparisonOperator != "==" || generation == unlockLevel;
}

// Faces.

bool CharacterModel::SetFace(const std::string& expression, Done onLoaded) {
    // False tells the caller not to wait, as onLoaded isn't called then: the face is the present
    // one, none has that name, or it has no asset.
    if (expression == currentFaceExpression) return false;
    // Noted before the search, so that a slower load of an earlier face finds itself outdated.
    currentFaceExpression = expression;
    // Matches on the ending: "happy" finds an option named "Face_Happy".
    auto face = std::ranges::find_if(
        faces, [&](const FaceOption& option) { return EndsWithIgnoreCase(option.name, expression); });
    if (face == faces.end() || !face->assetReference) return false;
    auto load = face->assetReference.Load();
    // The callback gets a plain pointer, as a shared one would let the load keep itself alive.
    load->WhenDone(WhileAlive(this, [this, load = load.get(), expression, onLoaded] {
        // Another face may have been wanted since.
        if (load->Succeeded() && expression == currentFaceExpression)
            SetCharacterFace(std::make_shared<Texture>(load->asset, expression));
        Call(onLoaded);
    }));
    return true;
}

void CharacterModel::SetCharacterFace(std::shared_ptr<Texture> faceTex) {
    if (!faceTex || !facePlate) return;
    // Copied here, before the pointer is moved into the material.
    faceTexture = faceTex;
    if (auto material = facePlate->OwnMaterial()) material->Set("_Albedo", std::move(faceTex));
}

// Props.

std::string CharacterModel::FindEquippedRacket(const Item& charModelData) {
    auto racket = charModelData->displayGear ? charModelData->FindWornGear("Racket") : nullptr;
    return racket ? racket->Display.ModelId : "";
}

// Looks for the name in three places: equipped gear, the racket trait, then "Racket?". A name
// without a mapping empties the hand and returns false, without calling onLoaded.
bool CharacterModel::AddRacket(const Item& charModelData, Done onLoaded) {
    std::string racketName = FindEquippedRacket(charModelData);
    if (racketName.empty()) racketName = GetAttribute(TraitType::Racket);
    if (racketName.empty()) racketName = GetAttribute("Racket?");
    auto racket = racketName.empty() ? nullptr : NFTAttributeMapping::Find(Mapping().RacketMapping, racketName);
    if (!racket) {
        CustomLogger::LogError("Failed to find racket: " + racketName);
        RemoveProp(PropAttachPoint::RightHand);
        return false;
    }
    AddProp(PropAttachPoint::RightHand, racket->value, std::move(onLoaded));
    return true;
}

bool CharacterModel::AddAccessory(Done onLoaded) {
    std::string bling = GetAttribute(TraitType::Accessory);
    // Having no accessory is a normal case and isn't logged as an error; what was worn before is
    // removed all the same.
    bool hasNone = bling.empty() || bling == "None";
    auto accessory = hasNone ? nullptr : NFTAttributeMapping::Find(Mapping().AccessoryMapping, bling);
    if (!accessory) {
        if (!hasNone) CustomLogger::LogError("Failed to find head accessory: " + bling);
        RemoveProp(PropAttachPoint::Head);
        return false;
    }
    AddProp(PropAttachPoint::Head, accessory->value, std::move(onLoaded));
    return true;
}

Ref<SceneObject> CharacterModel::AttachPoint(PropAttachPoint attachPoint) const {
    switch (attachPoint) {
        case PropAttachPoint::Head:
            return headPropAttach;
        case PropAttachPoint::LeftHand:
            return leftHandPropAttach;
        case PropAttachPoint::RightHand:
            return rightHandPropAttach;
        case PropAttachPoint::Hat:
            return hatPropAttach;
    }
    return {};
}

void CharacterModel::AddProp(PropAttachPoint attachPoint, const std::string& propName, Done onLoaded) {
    Ref<SceneObject> parent = AttachPoint(attachPoint);
    // The callers count this as a load that has begun, so the early ways out have to call onLoaded
    // too.
    if (!parent) return Call(onLoaded);
    // The same prop is kept and not loaded again; if its load is still under way, the caller waits
    // for it.
    if (auto held = attachedProps_.find(attachPoint); held != attachedProps_.end() && held->second.name == propName)
        return held->second.load->WhenDone([onLoaded] { Call(onLoaded); });

    RemoveProp(attachPoint);
    // Also clears objects at the point that have no entry in attachedProps_.
    DestroyChildren(parent);
    const auto& props = *CharacterDataHandler::NFTProps;
    ContentReference<> asset = props ? props->GetProp(propName) : ContentReference<>();
    if (!asset) {
        CustomLogger::LogError("Failed to load prop on character: " + propName);
        Reporter::SaveAutoLogs("PropLoadFailed_" + propName);
        return Call(onLoaded);
    }
    auto load = asset.Instantiate(parent);
    // Stored before the callback is attached, since a load that has already failed may look for
    // its entry at once.
    attachedProps_[attachPoint] = {propName, load};
    load->WhenDone(WhileAlive(this, [this, attachPoint, made = std::weak_ptr(load), onLoaded] {
        FitProp(attachPoint, made.lock());
        Call(onLoaded);
    }));
}

void CharacterModel::RemoveProp(PropAttachPoint attachPoint) {
    // The entry leaves the map before its load is released, so a late callback doesn't find it. An
    // empty point is left as it is.
    if (auto held = attachedProps_.extract(attachPoint)) held.mapped().load->Release();
}

void CharacterModel::FitProp(PropAttachPoint attachPoint, const std::shared_ptr<ContentInstance>& load) {
    if (Ref<SceneObject> prop = load->Object()) {
        if (auto adjuster = prop->Get<PropAttachmentAdjuster>()) adjuster->Adjust(characterType);
        if (!gameplayCharacter) AttachPoint(attachPoint)->SetLayerBelow(Layer::UICharacter);
        return;
    }
    // Asked for again, it is loaded again.
    auto held = attachedProps_.find(attachPoint);
    // Another prop may hold the point by now, and its entry has to stay.
    if (held == attachedProps_.end() || held->second.load != load) return;
    CustomLogger::Log(load->Error());
    attachedProps_.erase(held);
}

}
