/*
 * Fits a piece of gear onto a champ's body. Initialize finds the champ, merges the piece's
 * skeleton into the champ's, then looks up the mesh's bones by path and assigns a material. The
 * merge has to come first, since some of those paths only exist on the champ after it. Setup
 * stores the paths, materials and rig that this relies on, and Remove also takes back the
 * components that the merge added to the champ.
 */
#include "game/character/model/CharacterPiece.h"

#include "engine/text/Strings.h"

namespace character {

namespace {

constexpr const char* SkinColorProperty = "_Color5";

/// Some materials are called by the name of their colour.
std::string_view OtherName(std::string_view materialId) {
    return materialId == "0007" ? "Gold" : materialId == "0008" ? "Silver" : "";
}

// Compares the exact class, so a component of a derived class doesn't count as the same type.
bool CarriesSameType(const SceneObject& object, const Component& component) {
    bool carries = false;
    object.Each<Component>([&](Component& other) { carries |= typeid(other) == typeid(component); });
    return carries;
}

}

void CharacterPiece::OnStart() {
    if (initializeOnLoad) Initialize("0001", NoColor, true);
}

void CharacterPiece::OnFrame() {
    // The flag is cleared as it is read, so one request updates the mesh once.
    if (std::exchange(devUpdateMesh, false)) ShowNewMesh();
}

void CharacterPiece::Initialize(std::string newMaterialId, Color newSkinColor, bool initialSpawn) {
    materialId = std::move(newMaterialId);
    skinColor = newSkinColor;
    Ref<SceneObject> parent = Owner().Parent();
    // The champ is two levels up: the piece hangs under a parent that belongs to the champ.
    // Without it every path lookup gives null.
    characterTransform = parent ? parent->Parent() : nullptr;
    Ref<SceneObject> champRig = GetTransformAtPath("Root");
    if (rigRoot && champRig) MergeBones(champRig, rigRoot, initialSpawn);
    if (!meshRenderer) meshRenderer = Get<SkinnedMeshRenderer>();
    if (!meshRenderer) {
        CustomLogger::LogError("Configuring the character piece " + Owner().name +
                               " failed: no skinned mesh renderer was found");
        return;
    }
    AssignBones();
    ReassignDynamicBones();
    // A piece that initializes itself on load keeps the materials its renderer already has.
    if (!initializeOnLoad) AssignMaterials(materialId, skinColor);
}

// Bones.

/// Bones that the champ lacks move over to it; the rest of the piece's skeleton goes.
void CharacterPiece::MergeBones(Ref<SceneObject> champBone, Ref<SceneObject> ownBone, bool updatePositions) {
    for (const Ref<SceneObject>& child : ownBone->Children()) {
        Ref<SceneObject> same = champBone->Find(child->name);
        if (!same) {
            // The bone takes its whole subtree along, so there is nothing below it to merge. If
            // both have "Spine" but only the piece has "Cape" under it, "Cape" moves to the
            // champ's "Spine" and the piece's own "Spine" is destroyed.
            child->SetParent(champBone);
            continue;
        }
        if (updatePositions) {
            same->transform.SetLocalPosition(child->transform.LocalPosition());
            same->transform.SetLocalRotation(child->transform.LocalRotation());
        }
        // Must come before the recursion, which ends by destroying the child.
        CopyComponents(child, same);
        MergeBones(same, child, updatePositions);
    }
    Destroy(ownBone);
}

// The clones are recorded because they sit on the champ's bones and would outlive the piece;
// Remove destroys them from this list.
void CharacterPiece::CopyComponents(Ref<SceneObject> from, Ref<SceneObject> to) {
    for (const Ref<Component>& component : from->GetAll<Component>())
        if (!CarriesSameType(*to, *component)) addedComponents.push_back(CloneOnto(component, to));
}

Ref<SceneObject> CharacterPiece::GetTransformAtPath(const std::string& path) const {
    return characterTransform ? characterTransform->Find(path) : nullptr;
}

void CharacterPiece::AssignBones() {
    meshRenderer->rootBone = GetTransformAtPath(rootBone);
    meshRenderer->bones.clear();
    for (const std::string& path : bones) {
        // A bone that isn't found still takes its slot as null. The mesh refers to bones by index,
        // so leaving one out would shift all that follow.
        meshRenderer->bones.push_back(GetTransformAtPath(path));
        if (!meshRenderer->bones.back()) CustomLogger::LogError("Couldn't find bone transform for: " + path);
    }
}

void CharacterPiece::ReassignDynamicBones() {
    for (DynamicBoneSettings& settings : dynamicBoneSettings) {
        if (!settings.DynamicBone) continue;
        // The roots are looked up on the champ, because the piece's own skeleton is gone after the
        // merge.
        settings.DynamicBone->roots.clear();
        for (const std::string& path : settings.Roots) settings.DynamicBone->roots.push_back(GetTransformAtPath(path));
    }
}

// Materials.

std::shared_ptr<Material> CharacterPiece::GetPieceMaterial(const std::string& id, bool cloneMaterial) const {
    auto find = [this](std::string_view ending) -> std::shared_ptr<Material> {
        for (const auto& material : materials)
            if (material && EndsWithIgnoreCase(material->name, ending)) return material;
        return nullptr;
    };
    auto found = find(id);
    // For "0007" a material whose name ends in "0007" wins, then one ending in "Gold" in any case,
    // then the first in the list.
    if (!found && !OtherName(id).empty()) found = find(OtherName(id));
    if (!found && !materials.empty()) found = materials.front();
    return found && cloneMaterial ? found->Copy() : found;
}

void CharacterPiece::AssignMaterials(const std::string& id, Color skin) {
    // Hands are the same piece on many champs and must not share the skin.
    bool isOwnCopy = Contains(Owner().name, "base_hands");
    AssignMaterial(GetPieceMaterial(id, isOwnCopy), skin);
}

void CharacterPiece::AssignMaterial(std::shared_ptr<Material> pieceMaterial, Color skin) {
    if (!pieceMaterial || !meshRenderer) return;
    // Writes into the material itself, so everything that shares it changes colour too, unless the
    // caller passed a copy.
    if (usesSkinColor && skin != NoColor && pieceMaterial->Has(SkinColorProperty))
        pieceMaterial->Set(SkinColorProperty, skin);
    // Without variants the renderer's own materials are kept as such before the next step
    // overwrites them.
    if (materials.empty()) materials = meshRenderer->materials;
    // Fills the existing slots, so their number still fits the mesh.
    std::ranges::fill(meshRenderer->materials, pieceMaterial);
}

Color CharacterPiece::GetSkinColor(const std::string& id) const {
    auto material = GetPieceMaterial(id, false);
    if (!material) return NoColor;
    // Falls back to the main colour, and to NoColor when the material has neither.
    return material->Get(SkinColorProperty, material->Get(Material::MainColor, NoColor));
}

void CharacterPiece::Remove() {
    for (const Ref<Component>& component : std::exchange(addedComponents, {})) Destroy(component);
    Destroy(&Owner());
}

// Preparing templates.

void CharacterPiece::Setup(std::string rootBonePath, std::vector<std::string> bonePaths,
                           std::vector<std::string> dynamicBones, Ref<SceneObject> rig,
                           std::vector<std::shared_ptr<Material>> variants) {
    rootBone = std::move(rootBonePath);
    bones = std::move(bonePaths);
    materials = std::move(variants);
    UpdateMesh(Get<SkinnedMeshRenderer>(), rig, std::move(dynamicBones));
}

void CharacterPiece::SetupDynamicBones(std::vector<std::string> dynamicBones) {
    // An empty list leaves earlier settings untouched.
    if (!dynamicBones.empty()) dynamicBoneSettings = {{Get<engine::DynamicBone>(), std::move(dynamicBones)}};
}

void CharacterPiece::UpdateMesh(Ref<SkinnedMeshRenderer> newMeshRenderer, Ref<SceneObject> newRigRoot,
                                std::vector<std::string> newDynamicBones) {
    meshRenderer = newMeshRenderer;
    rigRoot = newRigRoot;
    SetupDynamicBones(std::move(newDynamicBones));
}

// The root's own name is left out: for "Hips/Spine" below the root the result is "Hips/Spine".
// When the root isn't above the child, the loop runs out of parents and the path is empty.
std::string CharacterPiece::GetPath(const SceneObject& root, const SceneObject& child) {
    std::string path = child.name;
    const SceneObject* parent = child.ParentObject();
    for (; parent && parent != &root; parent = parent->ParentObject()) path = parent->name + "/" + path;
    return parent ? path : "";
}

void CharacterPiece::ShowNewMesh() {
    // The instance only lives long enough to read its mesh and bone paths. The paths are relative
    // to it, which is the form in which bones are later looked up on the champ.
    Ref<SceneObject> instance = Instantiate(updateNewMeshRenderer);
    if (!instance) return;
    auto renderer = instance->GetInChildren<SkinnedMeshRenderer>();
    if (renderer && meshRenderer) {
        meshRenderer->mesh = renderer->mesh;
        bones.clear();
        for (const Ref<SceneObject>& bone : renderer->bones)
            if (bone) bones.push_back(GetPath(*instance, *bone));
    }
    DestroyNow(instance);
}

}
