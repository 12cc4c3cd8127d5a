#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/render/DynamicBone.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace character {

/// One mesh of a champ: a head, a shirt, a pair of shoes. It comes with its own copy of the skeleton, which it merges
/// into the champ's, so that all pieces move with the same bones. All bone paths begin below the champ object, which is
/// the piece's grandparent.
class CharacterPiece : public Component {
public:
    /// Skin that shows no colour of its own.
    static constexpr Color NoColor{0, 0, 0, 0};

    struct DynamicBoneSettings {
        Ref<engine::DynamicBone> DynamicBone;
        std::vector<std::string> Roots;
    };

    /// For a piece that stands in a scene by itself.
    bool initializeOnLoad = false;
    std::string rootBone;
    /// In the mesh's order.
    std::vector<std::string> bones;
    std::vector<DynamicBoneSettings> dynamicBoneSettings;
    /// The piece's own skeleton.
    Ref<SceneObject> rigRoot;
    Ref<SkinnedMeshRenderer> meshRenderer;
    /// The variants; their names end in material ids.
    std::vector<std::shared_ptr<Material>> materials;
    bool usesSkinColor = false;

    /// For artists: puts the mesh of this template into the piece.
    std::string updateNewMeshRenderer;
    bool devUpdateMesh = false;

    Ref<SceneObject> characterTransform;
    /// What this piece has put on the champ's bones.
    std::vector<Ref<Component>> addedComponents;
    std::string materialId;
    Color skinColor = NoColor;

    /// Binds the piece to its champ. With `initialSpawn` the champ's bones take the places of the piece's.
    void Initialize(std::string newMaterialId, Color newSkinColor, bool initialSpawn);
    void Remove();

    /// Of the material that belongs to the id.
    Color GetSkinColor(const std::string& id) const;
    std::shared_ptr<Material> GetPieceMaterial(const std::string& id, bool cloneMaterial) const;
    void AssignMaterials(const std::string& id, Color skin);
    /// On every slot of the mesh.
    void AssignMaterial(std::shared_ptr<Material> pieceMaterial, Color skin);
    void ResetMaterials() { AssignMaterials(materialId, skinColor); }

    // For whoever prepares a piece template.

    void Setup(std::string rootBonePath, std::vector<std::string> bonePaths, std::vector<std::string> dynamicBones,
               Ref<SceneObject> rig, std::vector<std::shared_ptr<Material>> variants);
    void SetupDynamicBones(std::vector<std::string> dynamicBones);
    void UpdateMesh(Ref<SkinnedMeshRenderer> newMeshRenderer, Ref<SceneObject> newRigRoot,
                    std::vector<std::string> newDynamicBones);
    /// As `SceneObject::Find` takes it; empty when the child isn't below the root.
    static std::string GetPath(const SceneObject& root, const SceneObject& child);

    void OnStart() override;
    void OnFrame() override;

private:
    void MergeBones(Ref<SceneObject> champBone, Ref<SceneObject> ownBone, bool updatePositions);
    void CopyComponents(Ref<SceneObject> from, Ref<SceneObject> to);
    void AssignBones();
    void ReassignDynamicBones();
    void ShowNewMesh();
    Ref<SceneObject> GetTransformAtPath(const std::string& path) const;
};

}
