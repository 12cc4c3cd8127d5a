/*
 * Applies an `Outfit` to a figure by putting its materials into renderer slots and switching hair,
 * hats, skirt and glasses on or off. `OnCreated` picks the outfit by a number from the
 * preferences, unless the figure's maker has declined that; then the caller sets `outfit` and
 * calls `SetOutfit` itself.
 */
#include "game/match/devtools/prototype/ModifyOutfit.h"

#include "engine/device/Device.h"
#include "engine/storage/Preferences.h"
#include "game/match/devtools/prototype/Outfit.h"
#include "game/match/devtools/prototype/PrototypeKeys.h"

namespace match {

void ModifyOutfit::OnCreated() {
    if (dontUpdateOnCreate) return;
    if (!player) return Initialize(Prefs().GetInt(PrototypeKeys::Match));
    outfit = Outfit::Load(Fill("Player_{0}", Prefs().GetInt(PrototypeKeys::Player)));
    SetOutfit(false);
}

void ModifyOutfit::Initialize(int index) {
    outfit = Outfit::Load(Fill("Outfit_{0}", index));
    SetOutfit(false);
}

void ModifyOutfit::SetOutfit(bool editor) {
    // `Outfit::Load` gives null for a name it does not know; the figure then stays as it was.
    if (!outfit) return;
    auto dye = [editor](Renderer& part, size_t slot, const std::shared_ptr<Material>& material) {
        // Only ever grows the list, so materials in other slots survive.
        part.materials.resize(std::max(part.materials.size(), slot + 1));
        part.materials[slot] = material;
        if (!editor) part.OwnMaterial(slot);
    };
    auto showOnly = [](const std::vector<Ref<SceneObject>>& choices, int chosen) {
        // A number outside the list, such as -1, matches no index and hides them all.
        for (int i = 0; i < std::ssize(choices); ++i) choices[static_cast<size_t>(i)]->SetActive(i == chosen);
    };
    dye(*character, rendererPantsIndex, outfit->pants);
    dye(*character, rendererShirtIndex, outfit->shirt);
    dye(*character, rendererSkinIndex, outfit->skin);
    dye(*character, rendererShoesIndex, outfit->shoes);
    dye(*racket, 0, outfit->racket);
    for (const auto& style : hair) dye(*style->Get<Renderer>(), 0, outfit->hair);
    showOnly(hair, outfit->hairType);
    skirt->SetActive(outfit->female);
    dye(*skirt->Get<Renderer>(), 0, outfit->pants);
    showOnly(hats, outfit->hatType);
    glasses->SetActive(outfit->glasses);
    // Must come before the cast below, which would turn -1 into a huge index. By now `showOnly`
    // has already hidden every hat.
    if (outfit->hatType < 0 || outfit->hatType >= std::ssize(hats)) return;
    auto hat = static_cast<size_t>(outfit->hatType);
    dye(*hatRenderers[hat], 0, outfit->hatMat);
    Transform& place = hats[hat]->transform;
    if (outfit->female && !editor) place.SetPosition(place.Position() + 0.06f * place.Forward());
}

}
